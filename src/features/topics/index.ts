export { default as TopicCard } from './list/TopicCard.vue'
export { getMySubjects } from './requests'

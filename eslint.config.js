import js from '@eslint/js'
import prettier from 'eslint-config-prettier'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'

export default ts.config(
  { ignores: ['dist', '.cache', 'screenshots', 'test-results', 'packages', 'public/static/pdf/renderer'] },
  js.configs.recommended,
  ts.configs.recommended,
  vue.configs['flat/recommended'],
  prettier,
  { files: ['**/*.vue'], languageOptions: { parserOptions: { parser: ts.parser } } },
  {
    rules: {
      // The compiler knows the globals of each environment better.
      'no-undef': 'off',
      'no-console': ['error', { allow: ['warn', 'error'] }],
      eqeqeq: ['error', 'always', { null: 'ignore' }],
      '@typescript-eslint/consistent-type-imports': ['error', { disallowTypeAnnotations: false }],
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', ignoreRestSiblings: true }],
      'vue/component-name-in-template-casing': ['error', 'kebab-case', { ignores: ['/^(?!Kv)/'] }],
      'vue/block-order': ['error', { order: ['script', 'template', 'style'] }],
      'vue/html-button-has-type': 'error',
      'vue/no-v-html': 'error',
      'vue/require-default-prop': 'off',
    },
  },
  {
    // What opens and ends goes by the server's time: the phone's date can be wrong, or be set.
    files: ['src/{components,features}/**'],
    ignores: ['**/*.test.ts', 'src/components/cards/countdown/*'],
    rules: {
      'no-restricted-properties': ['error', { object: 'Date', property: 'now', message: 'Ask serverNow().' }],
    },
  },
  {
    // Texts from outside are text nodes. The app has no way to turn one into markup.
    files: ['src/**'],
    ignores: ['**/*.test.ts'],
    rules: {
      'no-restricted-syntax': [
        'error',
        'AssignmentExpression[left.property.name=/^(innerHTML|outerHTML|srcdoc)$/]',
        'CallExpression[callee.property.name=/^(insertAdjacentHTML|createContextualFragment)$/]',
        ...['NewExpression[callee.name="Date"]', 'CallExpression[callee.name="dayjs"]'].map((call) => ({
          selector: `${call}[arguments.length=0]`,
          message: "That is the phone's date: use serverNow().",
        })),
      ],
    },
  },
  { files: ['demo/**', 'tools/**', 'journeys/harness/browser.ts'], rules: { 'no-console': 'off' } },
)

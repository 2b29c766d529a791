// The deployment file. While it sets nothing, the app runs with its built-in settings, as on a phone.
// For a deployment's web build, put web.js (which the build writes beside it) in its place and edit that.

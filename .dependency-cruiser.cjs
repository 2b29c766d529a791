/**
 * Configures dependency-cruiser so that an import going the wrong way between layers is reported
 * as an error. Each rule pairs a pattern for the importing file with one for the imported file,
 * and an import that matches both breaks the rule. In a `to` pattern, $1 repeats what the group in
 * `from` captured, so a feature may use its own files but reaches another feature only through
 * that one's index.ts. Type-only imports are seen as well, yet 'no-circles' passes a circle that
 * has one among its links.
 */
const forbid = (name, from, to) => ({ name, severity: 'error', from, to })
/**
 * Returns the source of a regular expression, so '(core|features)' names two layers at once. The
 * anchor and the closing slash keep 'core' from matching src/core-old/ or demo/src/core/.
 */
const layer = (name) => `^src/${name}/`

/** Imports go one way: features > components > core > platform; anyone may import api and locales. */
module.exports = {
  forbidden: [
    forbid('no-circles', {}, { circular: true, viaOnly: { dependencyTypesNot: ['type-only'] } }),
    forbid('api-is-only-the-wire', { path: layer('api') }, { path: ['^src/(?!api/)', 'node_modules/@?vue'] }),
    forbid('locales-are-only-texts', { path: layer('locales') }, { path: '^src/(?!locales/)' }),
    forbid(
      'platform-is-the-bottom',
      { path: layer('platform') },
      { path: layer('(core|components|features)') },
    ),
    forbid('core-is-below-components', { path: layer('core') }, { path: layer('(components|features)') }),
    forbid('components-are-below-features', { path: layer('components') }, { path: layer('features') }),
    forbid(
      'features-meet-at-their-index',
      { path: '^src/features/([^/]+)/' },
      { path: layer('features'), pathNot: ['^src/features/$1/', '^src/features/[^/]+/index\\.ts$'] },
    ),
    forbid(
      'no-circles-between-features',
      { path: '^src/features/([^/]+)/index\\.ts$' },
      { path: '^src/features/', circular: true, via: { pathNot: '^src/features/$1/' } },
    ),
    forbid('vant-stays-wrapped', { path: layer('(core|features)') }, { path: 'node_modules/vant/' }),
    forbid('demo-knows-only-the-wire', { path: '^demo/' }, { path: '^src/(?!api/)' }),
    forbid('tools-are-on-top', { path: '^(demo|journeys)/' }, { path: '^tools/' }),
    forbid(
      'components-have-one-way-in',
      { path: '^src/(?!components/)' },
      { path: '^src/components/(?!index\\.ts$)' },
    ),
    forbid('app-stands-alone', { path: '^src/' }, { path: '^(demo|journeys|tools)/' }),
  ],
  options: {
    doNotFollow: { path: 'node_modules' },
    exclude: { path: '^~icons/' },
    tsConfig: { fileName: 'tsconfig.json' },
    tsPreCompilationDeps: true,
    enhancedResolveOptions: { exportsFields: ['exports'], conditionNames: ['import', 'types', 'default'] },
  },
}

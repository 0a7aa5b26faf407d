// The phone gets bytecode. A browser compiles each function at its first call, on the thread that
// draws, and that was a third of the start. So the bundle is cut into scripts: those with what every
// start needs ask to be compiled whole, which the browser does on other threads while they arrive.
const { createHash } = require('node:crypto');

const AT_ONCE = '//# allFunctionsCalledOnLoad';

/** A module goes into the first that takes it. */
const EAGER = [
  {
    name: 'views',
    takes:
      /^\/node_modules\/(react-native-(web|svg|safe-area-context)|@babel|styleq|inline-style-prefixer|css-in-js-utils)\//,
  },
  { name: 'react', takes: /^\/node_modules\/(react|react-dom|scheduler|@react-navigation)\// },
  {
    name: 'packages',
    takes:
      /^\/node_modules\/(zod|@tanstack|react-hook-form|@hookform|@noble|expo|expo-modules-core|idb-keyval)\//,
  },
  { name: 'ground', takes: /^\/src\/(core|design|startup|navigation|shell)\// },
  { name: 'kit', takes: /^\/src\/(platform|ui)\// },
  {
    name: 'first-screens',
    takes: /^\/src\/(account\/(kit|login|federated)|learning\/(home|data|progress|today))\//,
  },
];

const MODULE_ID = /,(\d+),(?:\[[\d,nul]*\]|\{.*\})\);$/;

/**
 * The scripts of a minified bundle. `pathOf` tells a module's path from the project's root. Each
 * script keeps the bundle's lines, empty where they are another's, so that one source map fits all.
 */
function cutBundle(source, pathOf) {
  const pieces = source.split(/\n(?=__d\(|__r\()/);
  const owners = pieces.map((piece, index) => {
    if (index === 0) return 'rest';
    // An error made during the start has the engine read the script that began it once more.
    if (piece.startsWith('__r(')) return 'start';
    const id = MODULE_ID.exec(piece)?.[1];
    const path = (id && pathOf(Number(id))) || '/';
    return EAGER.find(({ takes }) => takes.test(path))?.name ?? 'rest';
  });
  return [{ name: 'rest' }, ...EAGER, { name: 'start' }].map(({ name, takes }) => {
    const lines = pieces.map((piece, index) =>
      owners[index] === name ? piece : piece.replace(/[^\n]+/g, ''),
    );
    return { name, source: (takes ? AT_ONCE : '') + lines.join('\n') };
  });
}

/** Wraps Metro's serializer. Only an export for the browser is touched. */
function withBrowserScripts(serialize) {
  return Object.assign(async (entry, before, graph, options) => {
    const result = await serialize(entry, before, graph, options);
    if (graph.transformOptions.platform !== 'web' || options.dev || !result.artifacts)
      return result;
    const paths = new Map(
      [...graph.dependencies.keys()].map((path) => [
        options.createModuleId(path, { platform: 'web', environment: 'client' }),
        path.replace(options.projectRoot, '').replaceAll('\\', '/'),
      ]),
    );
    const artifacts = result.artifacts.flatMap((artifact) => {
      if (artifact.type !== 'js' || artifact.metadata.isAsync) return [artifact];
      return cutBundle(artifact.source, (id) => paths.get(id)).map(({ name, source }) => {
        const hash = createHash('md5').update(source).digest('hex');
        return {
          ...artifact,
          source,
          filename: artifact.filename.replace(/[^/]+$/, `${name}-${hash}.js`),
        };
      });
    });
    // The bench names the modules that a start has run by this list.
    const source = JSON.stringify(Object.fromEntries(paths));
    artifacts.push({ type: 'json', filename: '_expo/modules.json', metadata: {}, source });
    return { ...result, artifacts };
  }, serialize);
}

module.exports = { cutBundle, withBrowserScripts };

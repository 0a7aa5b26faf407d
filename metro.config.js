const { readFileSync } = require('node:fs');
const { getDefaultConfig } = require('expo/metro-config');
const { withBrowserScripts } = require('./scripts/bundle/browserScripts');

const config = getDefaultConfig(__dirname);

// Other runs write and remove their builds and pictures while this one looks for sources.
const escaped = __dirname.replace(/[^\w/]/g, '\\$&');
config.resolver.blockList = [
  ...[config.resolver.blockList ?? []].flat(),
  new RegExp(`^${escaped}/(dist|e2e/output|bench-output)/`),
];

// The handwriting model.
config.resolver.assetExts.push('bin');

// Screens are required on first use; their imports wait for the same moment.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

// Build values are compiled into the code, so code made with other values is other code. The same
// goes for our own steps of the compiler.
config.cacheVersion = JSON.stringify([
  Object.entries(process.env)
    .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
    .sort(),
  ...['plainExports', 'lazyDefaults'].map((step) =>
    readFileSync(require.resolve(`./scripts/bundle/${step}.js`), 'utf8'),
  ),
]);

config.serializer.customSerializer = withBrowserScripts(config.serializer.customSerializer);

/** Schemas are only checked against: never compiled, nor made from JSON Schema. */
const UNUSED_OF_ZOD = /\/(compile|from-json-schema|json-schema-generator)\.c?js$/;

const standardResolve = config.resolver.resolveRequest;
config.resolver.resolveRequest = (context, name, platform) => {
  const resolve = standardResolve ?? context.resolveRequest;
  // Whoever asks, in whatever way, gets the same copy.
  if (name === 'react-hook-form') {
    return resolve({ ...context, isESMImport: true }, name, platform);
  }
  if (
    name === '@babel/runtime/helpers/objectSpread2' &&
    /[\\/]node_modules[\\/]react-native-web[\\/]/.test(context.originModulePath)
  ) {
    return { type: 'sourceFile', filePath: require.resolve('./scripts/bundle/spread.js') };
  }
  if (/[\\/]node_modules[\\/]zod[\\/]/.test(context.originModulePath)) {
    if (UNUSED_OF_ZOD.test(name)) return { type: 'empty' };
    // The checks never show their own messages, so the fifty languages of these stay out of the app.
    return resolve(context, name.replace(/locales\/index\.(c?js)$/, 'locales/en.$1'), platform);
  }
  return resolve(context, name, platform);
};

module.exports = config;

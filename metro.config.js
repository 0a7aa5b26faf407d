const { dirname, join } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The handwriting model.
config.resolver.assetExts.push('bin');

// A module runs when it is first used; a start needs few of them. In the cipher's inner loops each use
// would look its module up anew, which takes more than half of the time that the cipher needs.
const cipher = dirname(require.resolve('@noble/ciphers/chacha.js'));
const blockList = Object.fromEntries(
  ['chacha.js', '_arx.js', '_poly1305.js', 'utils.js'].map((file) => [join(cipher, file), true]),
);
const standardOptions = config.transformer.getTransformOptions;
config.transformer.getTransformOptions = async (...build) => {
  const options = await standardOptions(...build);
  return { ...options, transform: { ...options.transform, inlineRequires: { blockList } } };
};

// The backend's address is compiled into the code: an app for another one takes none from the cache.
config.cacheVersion = JSON.stringify(
  Object.entries(process.env)
    .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
    .sort(),
);

// Together 4 % of the bytecode.
const standardResolve = config.resolver.resolveRequest;
config.resolver.resolveRequest = (context, name, platform) => {
  const resolve = standardResolve ?? context.resolveRequest;
  // One copy, whether it is imported or required.
  if (name === 'react-hook-form') {
    return resolve({ ...context, isESMImport: true }, name, platform);
  }
  // The checks never show their own messages, so fifty languages of these stay out of the app.
  if (/[\\/]node_modules[\\/]zod[\\/]/.test(context.originModulePath)) {
    return resolve(context, name.replace(/locales\/index\.(c?js)$/, 'locales/en.$1'), platform);
  }
  return resolve(context, name, platform);
};

module.exports = config;

const { join } = require('node:path');

const VIEW_PACKAGES = /node_modules[\\/](react-native-(web|svg)|@react-navigation)[\\/]/;

module.exports = (api) => {
  // Live reload and the tests' spies need the exports as the preset makes them.
  const isRelease = api.caller((caller) => caller?.bundler === 'metro' && caller.isDev === false);
  const sources = join(__dirname, 'src');
  const plainExports = {
    test: (file) => file?.startsWith(sources) === true,
    plugins: ['./scripts/bundle/plainExports.js'],
  };
  const forBrowser = api.caller((caller) => caller?.platform === 'web');
  const lazyDefaults = {
    test: (file) => plainExports.test(file) || VIEW_PACKAGES.test(file ?? ''),
    plugins: ['./scripts/bundle/lazyDefaults.js'],
  };
  const steps = forBrowser ? [plainExports, lazyDefaults] : [plainExports];
  return { presets: ['babel-preset-expo'], overrides: isRelease ? steps : [] };
};

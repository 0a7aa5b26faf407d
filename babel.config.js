const { join } = require('node:path');

module.exports = (api) => {
  // Live reload and the tests' spies need the exports as the preset makes them.
  const isRelease = api.caller((caller) => caller?.bundler === 'metro' && caller.isDev === false);
  const sources = join(__dirname, 'src');
  const plainExports = {
    test: (file) => file?.startsWith(sources) === true,
    plugins: ['./scripts/bundle/plainExports.js'],
  };
  return { presets: ['babel-preset-expo'], overrides: isRelease ? [plainExports] : [] };
};

// A worker that ran many component tests needs longer to free its memory than Jest waits for it to
// end, and Jest then speaks of a leak. There is nothing to tidy up, so it leaves at once.
if (process.send) process.once('beforeExit', () => process.exit());

module.exports = require('@react-native/jest-preset/jest/react-native-env');

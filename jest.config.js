// Two runners: rules in plain Node, components on the phone's module resolution.
const ignored = ['/node_modules/', '/dist/', '/android/', '/e2e/'];
// Builds come and go beside the sources while tests run.
const modulePathIgnorePatterns = ['<rootDir>/dist/', '<rootDir>/e2e/output/'];

module.exports = {
  maxWorkers: 3,
  // A loaded machine is no failure.
  testTimeout: 30_000,
  projects: [
    {
      displayName: 'rules',
      testEnvironment: 'node',
      testMatch: [
        '<rootDir>/src/**/*.test.ts',
        '<rootDir>/sandbox/**/*.test.ts',
        '<rootDir>/phone/**/*.test.ts',
        '<rootDir>/scripts/**/*.test.ts',
      ],
      testPathIgnorePatterns: ignored,
      modulePathIgnorePatterns,
      transform: { '\\.[cm]?[jt]sx?$': '<rootDir>/scripts/jest/esbuildTransform.js' },
      transformIgnorePatterns: ['/node_modules/(?!(@noble|qr|lucide-react-native)/)'],
    },
    {
      displayName: 'components',
      preset: 'jest-expo/android',
      testEnvironment: '<rootDir>/scripts/jest/phoneEnvironment.js',
      setupFilesAfterEnv: ['<rootDir>/scripts/jest/patience.js'],
      transform: {
        '^(?!.*(/node_modules/|\\.test\\.tsx$)).*\\.tsx?$':
          '<rootDir>/scripts/jest/esbuildTransform.js',
      },
      transformIgnorePatterns: [
        '/node_modules/(?!(react-native|@react-native|expo|@expo|@react-navigation|standard-navigation|@noble|qr/))',
        '/node_modules/@react-native/babel-preset/',
      ],
      testMatch: ['<rootDir>/src/**/*.test.tsx'],
      testPathIgnorePatterns: ignored,
      modulePathIgnorePatterns,
      moduleNameMapper: {
        '^lucide-react-native/icons/(.*)$':
          '<rootDir>/node_modules/lucide-react-native/dist/cjs/icons/$1.js',
      },
    },
  ],
};

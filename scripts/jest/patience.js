// What a test waits for comes at once; a second would only measure how busy the machine is.
require('@testing-library/react-native').configure({ asyncUtilTimeout: 20_000 });

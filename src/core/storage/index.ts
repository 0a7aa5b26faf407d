export * from './memoryStorage';
export * from './preferences';
export * from './secureStorage';

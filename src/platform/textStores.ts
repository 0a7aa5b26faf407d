export interface TextStore {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
}

export interface KeyValueStore extends TextStore {
  /** One pair per key, in the order asked for. */
  multiGet(keys: readonly string[]): Promise<[key: string, value: string | null][]>;
}

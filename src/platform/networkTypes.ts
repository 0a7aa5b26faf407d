/** What the system tells about the current connection; a missing flag means "not known". */
export interface NetworkInformation {
  connected?: boolean | undefined;
  reachable?: boolean | undefined;
  type?: ConnectionType | undefined;
}

export type ConnectionType = 'wifi' | 'ethernet' | 'cellular' | 'none' | 'other';

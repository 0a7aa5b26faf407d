// What a phone keeps while apps come and go on it, and what its person does.

export type PermissionName = 'camera' | 'location' | 'microphone' | 'notifications' | 'photos';

export interface Permission {
  status: 'undetermined' | 'granted' | 'denied';
  /** What the person will say when asked. */
  answer: 'granted' | 'denied';
  denials: number;
}

export interface Photo {
  readonly uri: string;
  readonly width: number;
  readonly height: number;
}

export interface Fix {
  readonly latitude: number;
  readonly longitude: number;
  readonly accuracy: number;
}

type SecretStep = 'get' | 'set' | 'delete';

/** A message's tap, as the notifications package reports it. */
export type Tap = Record<string, string>;

export class Device {
  readonly permissions: Record<PermissionName, Permission> = {
    camera: undecided(),
    location: undecided(),
    microphone: undecided(),
    notifications: undecided(),
    photos: undecided(),
  };
  /** How long a person looks at a question, or at another app, before the app is back in front. */
  thinkingMs = 1500;

  online = true;
  /** How long each answer is on its way; other work goes on meanwhile. */
  latencyMs = 0;
  fontScale = 1;

  /** A full one takes nothing new; a slow one keeps each query of the database waiting. */
  disk = { isFull: false, queryMs: 0 };

  /** The key-value database, the secure store, and files by their address. */
  readonly values = new Map<string, string>();
  readonly secrets = new Map<string, string>();
  readonly files = new Map<string, Uint8Array>();
  /** Steps that the keystore refuses, as after a restored backup. */
  readonly brokenSecrets = new Set<SecretStep>();

  location = {
    /** What the person allows when asked: the exact place, or one within two kilometres. */
    allowed: 'exact' as 'exact' | 'approximate',
    /** What the system reports one after the other, the last one again and again. */
    fixes: [{ latitude: 17.9757, longitude: 102.6331, accuracy: 10 }] as readonly Fix[],
  };

  /** The library; and what will be picked the next time a picker opens, or nothing. */
  photos: Photo[] = [];
  picked: Photo | null = null;
  /** What a picker has not handed over: the app may have been ended behind it. */
  unclaimed: { readonly photo: Photo | null; readonly base64: boolean } | null = null;

  /** What the person does with the payment service's window: fills in a card, or closes it. */
  paysByCard = true;

  clipboard = '';
  /** The text that was last given to the share sheet, and the sounds that were heard to their end. */
  shared = '';
  readonly heard: string[] = [];
  /** What a QR code before the camera says. */
  codeInSight = '';
  installReferrer = '';
  /** Kinds of notifications as the phone's settings list them, by id. */
  readonly channels = new Map<string, object>();
  /** The link or the message whose tap starts the app. */
  openedBy: { readonly link: string } | { readonly tap: Tap } | null = null;

  /** Puts a picture where apps find it. */
  addPhoto(photo: Photo, content: Uint8Array): Photo {
    this.files.set(photo.uri, content);
    this.photos.push(photo);
    return photo;
  }
}

function undecided(): Permission {
  return { status: 'undetermined', answer: 'granted', denials: 0 };
}

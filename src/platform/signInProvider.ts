/** A sign-in service of somebody else, as the phone or the browser offers it. */
export interface SignInProvider {
  /** Why it can't be used here, or null when it can. Asked on every drawing, so it is quick. */
  readonly obstacle: () => string | null;
  /** Gives the proof of who signed in, or null when the person thought better of it. */
  readonly signIn: (request: SignInRequest) => Promise<string | null>;
  /** Lets the next sign-in ask for the account again. */
  readonly forget: () => Promise<void>;
}

export interface SignInRequest {
  readonly language: 'zh' | 'lo';
  /** Goes into the proof, where the provider can seal it. */
  readonly nonce: string;
}

export interface GoogleSettings {
  /** The client id under which the backend checks the proof. */
  readonly clientId: string;
  /** A build for trying the app out, which may sign in made-up people. */
  readonly trial: boolean;
}

export interface FacebookSettings {
  readonly appId: string;
  readonly clientToken: string;
  readonly displayName: string;
  readonly trial: boolean;
}

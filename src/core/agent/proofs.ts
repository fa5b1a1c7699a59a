/** Secrets that prove to the servers that the client is genuine, and a build's permissions. Never in the code. */
export interface Proofs {
  /** First part of the text that signs each socket frame: 16 hexadecimal characters. */
  framePrefix: string;
  /** First part of the key that signs HTTP requests: 32 hexadecimal characters. */
  signKey: string;
  /** 7 characters, sent with the login to the login server. */
  clientPassword: string;
  /** Whether a page address may name the account to log in, and the service hosts that it may choose. */
  loginLink: boolean;
  loginLinkHosts: string[];
  /** Hosts from which players' web pictures may be loaded. */
  avatarHosts: string[];
}

declare const __PROOFS__: Proofs | undefined;

/** Written into the build from a settings file that client and server both read. */
export const proofs: Proofs =
  typeof __PROOFS__ === 'undefined'
    ? {
        framePrefix: '',
        signKey: '',
        clientPassword: '',
        loginLink: false,
        loginLinkHosts: [],
        avatarHosts: [],
      }
    : __PROOFS__;

import { SafeStorage } from './SafeStorage';

/** The device's local storage. */
export const storage = new SafeStorage(() => globalThis.localStorage);

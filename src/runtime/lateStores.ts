/** What a late store waits for: the number of a feature that must open, or a function that returns whether to load. */
export type Opening = number | (() => unknown);

/** A store whose code is downloaded when it is needed. */
export interface LateStore {
  readonly opening: Opening;
  /** Numbers of the protocol modules whose messages it handles. */
  readonly messages: readonly number[];
  readonly load: () => Promise<unknown>;
}

export const lateStores: LateStore[] = [];

/**
 * Called in a feature's `index.ts`, in place of the import of its store, whose class has the decorator `@OpensWith`:
 * `storeComesLate(Feature.Canyon, [ProtocolId.Canyon], () => import('./CanyonModule'));`
 * The code loads when the feature opens, with the first screen that needs it, or with the server's first message to it.
 */
export function storeComesLate(opening: Opening, messages: readonly number[], load: LateStore['load']): void {
  lateStores.push({ opening, messages, load });
}

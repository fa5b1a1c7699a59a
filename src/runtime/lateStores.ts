/** The number of a feature that has to be open, or what tells it where there is none. */
export type Opening = number | (() => unknown);

/** A store whose code comes over the line when it is needed. */
export interface LateStore {
  readonly opening: Opening;
  /** Its protocol modules. */
  readonly messages: readonly number[];
  readonly load: () => Promise<unknown>;
}

export const lateStores: LateStore[] = [];

/**
 * For a feature's `index.ts`, in place of the import of its store, which bears `@OpensWith`:
 * `storeComesLate(Feature.Canyon, [ProtocolId.Canyon], () => import('./CanyonModule'));`
 * The code comes when the feature opens, with the first screen that needs it, or as soon as the server speaks to it.
 */
export function storeComesLate(opening: Opening, messages: readonly number[], load: LateStore['load']): void {
  lateStores.push({ opening, messages, load });
}

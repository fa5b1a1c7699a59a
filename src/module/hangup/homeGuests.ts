import type { SubView } from '#framework/view/base/SubView';

/**
 * Content of other features on the adventure screen. Each feature replaces its member, whose place is empty until then.
 * After a change it dispatches `UpdateBtns` of the hang-up store.
 */
export const homeGuests = {
  /** The canyon's next wave; undefined while no round is under way. */
  canyonWave: (): number | undefined => undefined,
  /** Item code of the gold voucher; undefined while resource bars don't show it. */
  voucher: (): number | undefined => undefined,
  /** Creates the line of the world chat on the node `gp_chat`, which it may hide. */
  chat: undefined as (() => SubView) | undefined,
  /** Creates the line of server-wide news on the node `gp_broadcast`. */
  broadcast: undefined as (() => SubView) | undefined,
};

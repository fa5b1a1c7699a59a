import type { SubView } from '#framework/view/base/SubView';
import type { CanyonStageInfo_Canyon_S2C } from '#proxy/proto/CanyonProto';

/**
 * What other features show around the battle. Each puts itself in; until then its place stays empty. Changes come with
 * `UpdateBtns` of the hang-up store.
 */
export const homeGuests = {
  /** The wave that the canyon guard has come to. */
  canyonStage: (): CanyonStageInfo_Canyon_S2C | undefined => undefined,
  /** The gold voucher's item code, while it belongs in resource bars. */
  voucher: (): number | undefined => undefined,
  /** One line of the world's chat, on the node `gp_chat`. It may hide its node. */
  chat: undefined as (() => SubView) | undefined,
  /** News for everybody, on the node `gp_broadcast`. */
  broadcast: undefined as (() => SubView) | undefined,
};

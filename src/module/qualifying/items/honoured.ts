import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import type { CommonRankItem_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { QualifyingUtils } from '../QualifyingUtils';

/** A player in an area's ranking, with the praises received. */
export interface Honoured {
  /** The player's id, by which the row keeps its cell. */
  readonly alterOptiId: number;
  readonly rankData: CommonRankItem_GameDef_S2C;
  readonly clickFun: (player: Honoured) => void;
  /** Whether the user of this client has praised the player today. */
  isAdd: boolean;
  /** Number of praises that the player has received. */
  addNum: number;
}

/** Parts for a player's praises, the same on the podium and in the rows below it. */
export const praiseParts = {
  addGroup: GameButton,
  blueThumb: Node,
  goldThumb: Node,
  addImg: GameSprite,
  addLb: Label,
  playerStageName: Label,
} as const;

interface PraiseParts {
  readonly blueThumb: Node;
  readonly goldThumb: Node;
  readonly addImg: GameSprite;
  readonly addLb: Label;
  readonly playerStageName: Label;
}

export function drawPraise(ui: PraiseParts, { isAdd, addNum, rankData }: Honoured): void {
  ui.addImg.source = `qualifying/ui/honourRank/pw_img_dianzan${isAdd ? 1 : 2}`;
  ui.addLb.string = String(addNum);
  ui.goldThumb.active = isAdd;
  ui.blueThumb.active = !isAdd;
  ui.playerStageName.string = QualifyingUtils.getLevelName(rankData.key || 1);
}

import { REWARD_STATUS } from '#core/constant/gameCodes';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { i18n } from '#runtime/i18n';
import type { JigsawTaskRecord } from '../view/ActView346TaskPanel';

const PIECES = 'activity/ui/346/auto2/sdj_img_pintu';
const GLOW = 'ui_pingtu_fangkuai';
/** Words on the picture, and on what is still turned over. */
const [INK, QUIET] = ['#5a3b23', '#a98459'];

/** A piece of the picture: turned over until its task is done. */
export class JigsawPiece extends BaseComponent {
  private readonly ui = this.parts({
    piecePicture: GameSprite,
    pieceNum: Label,
    pieceDesc: Label,
    pieceEffect: GameSpine,
  });

  /** `place` counts from 1. Without words only the picture shows. */
  show(place: number, { status, desc }: JigsawTaskRecord, hasWords: boolean): void {
    const { ui } = this;
    const isLit = status !== REWARD_STATUS.UNAVAILABLE;
    ui.piecePicture.source = `${PIECES}${isLit ? 'l' : ''}${place}.png`;
    ui.pieceNum.string = hasWords ? String(place) : '';
    ui.pieceDesc.string = hasWords ? i18n(desc) : '';
    const color = isLit ? INK : QUIET;
    ui.pieceNum.node.color = color;
    ui.pieceDesc.node.color = color;
    const isReady = status === REWARD_STATUS.AVAILABLE;
    ui.pieceEffect.source = isReady ? `activity/ui/346/effect/${GLOW}/${GLOW}` : '';
    if (isReady) ui.pieceEffect.play(GLOW, true);
  }
}

import { REWARD_STATUS } from '#core/constant/gameCodes';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { i18n } from '#runtime/i18n';
import type { JigsawTaskRecord } from '../view/ActView346TaskPanel';

const PIECE_PICTURES = 'activity/ui/346/auto2/sdj_img_pintu';
const GLOW_EFFECT = 'ui_pingtu_fangkuai';
/** Text colours on uncovered and on covered pieces. */
const [UNCOVERED_COLOR, COVERED_COLOR] = ['#5a3b23', '#a98459'];

/** A piece of the picture, covered until its task is completed. */
export class JigsawPiece extends BaseComponent {
  private readonly ui = this.parts({
    piecePicture: GameSprite,
    pieceNum: Label,
    pieceDesc: Label,
    pieceEffect: GameSpine,
  });

  /** `place` counts from 1. `hasWords`: shows the number and the task, too. */
  show(place: number, { status, desc }: JigsawTaskRecord, hasWords: boolean): void {
    const { ui } = this;
    const isLit = status !== REWARD_STATUS.UNAVAILABLE;
    ui.piecePicture.source = `${PIECE_PICTURES}${isLit ? 'l' : ''}${place}.png`;
    ui.pieceNum.string = hasWords ? String(place) : '';
    ui.pieceDesc.string = hasWords ? i18n(desc) : '';
    const color = isLit ? UNCOVERED_COLOR : COVERED_COLOR;
    ui.pieceNum.node.color = color;
    ui.pieceDesc.node.color = color;
    const isReady = status === REWARD_STATUS.AVAILABLE;
    ui.pieceEffect.source = isReady ? `activity/ui/346/effect/${GLOW_EFFECT}/${GLOW_EFFECT}` : '';
    if (isReady) ui.pieceEffect.play(GLOW_EFFECT, true);
  }
}

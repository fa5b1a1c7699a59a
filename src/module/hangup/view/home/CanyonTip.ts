import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { JumpMgr } from '#framework/service/JumpMgr';
import { Feature } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import { homeGuests } from '../../homeGuests';
import { HomePart } from './HomePart';

/** Button that appears while a round of the canyon is under way. */
export class CanyonTip extends HomePart {
  private readonly ui = this.parts({ btn_canyon: GameButton, lb_canyon_tip2: Label });

  override addEvents(): void {
    this.onTap(this.ui.btn_canyon, () => JumpMgr.Ins.jumpTo(Feature.Canyon));
  }

  override updateView(): void {
    const wave = homeGuests.canyonWave();
    this.ui.btn_canyon.node.active = wave !== undefined;
    if (wave !== undefined) this.ui.lb_canyon_tip2.string = i18n('正在挑战第${0}波', wave);
  }
}

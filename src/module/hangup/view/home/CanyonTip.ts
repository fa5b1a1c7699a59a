import { CanyonLO } from '#config/table/dungeons';
import { ServerDate } from '#core/utils/time/ServerDate';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { JumpMgr } from '#framework/service/JumpMgr';
import { CanyonStatus } from '#proxy/proto/CanyonProto';
import { Feature } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import { homeGuests } from '../../homeGuests';
import { HomePart } from './HomePart';

const SUNDAY = 7;

/** Button that appears while the canyon guard is fighting, which he doesn't do on Sundays. */
export class CanyonTip extends HomePart {
  private readonly ui = this.parts({ btn_canyon: GameButton, lb_canyon_tip2: Label });

  override addEvents(): void {
    this.onTap(this.ui.btn_canyon, () => JumpMgr.Ins.jumpTo(Feature.Canyon));
  }

  override updateView(): void {
    const stage = homeGuests.canyonStage();
    const isFighting =
      stage !== undefined &&
      !stage.isNewRound &&
      stage.status === CanyonStatus.Challenging &&
      new ServerDate().weekday !== SUNDAY &&
      stage.stageId <= CanyonLO.store.getValues().length;
    this.ui.btn_canyon.node.active = isFighting;
    if (isFighting) this.ui.lb_canyon_tip2.string = i18n('正在挑战第${0}波', stage.stageId);
  }
}

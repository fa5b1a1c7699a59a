import { REWARD_STATUS } from '#core/constant/gameCodes';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';

const CLOSED = 'activity/ui/346/auto/sdj_icon_libao1.png';
const OPENED = 'activity/ui/346/auto/sdj_icon_libao2.png';
const [READY, OPENING] = ['ui_xiangzi', 'ui_kaixiang'];

/** The box of a group of pieces. */
export class JigsawChest extends BaseComponent {
  private readonly ui = this.parts({ boxPicture: GameSprite, boxEffect: GameSpine });

  show(status: REWARD_STATUS): void {
    const { boxPicture, boxEffect } = this.ui;
    const isReady = status === REWARD_STATUS.AVAILABLE;
    boxEffect.setCompleteListener(undefined);
    boxPicture.source = isReady ? '' : status === REWARD_STATUS.RECEIVED ? OPENED : CLOSED;
    boxEffect.source = isReady ? `activity/ui/346/effect/${READY}/${READY}` : '';
    if (isReady) boxEffect.play(READY, true);
  }

  /** At once, before the server has answered. */
  open(): void {
    const { boxPicture, boxEffect } = this.ui;
    boxPicture.source = OPENED;
    boxEffect.source = `activity/ui/346/effect/${OPENING}/${OPENING}`;
    boxEffect.setCompleteListener(() => {
      boxEffect.setCompleteListener(undefined);
      boxEffect.source = '';
    });
    boxEffect.play(OPENING, false, true);
  }
}

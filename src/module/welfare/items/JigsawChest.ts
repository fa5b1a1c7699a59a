import { REWARD_STATUS } from '#core/constant/gameCodes';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';

const CLOSED_PICTURE = 'activity/ui/346/auto/sdj_icon_libao1.png';
const OPENED_PICTURE = 'activity/ui/346/auto/sdj_icon_libao2.png';
const [READY_EFFECT, OPENING_EFFECT] = ['ui_xiangzi', 'ui_kaixiang'];

/** Reward box for a group of jigsaw pieces. */
export class JigsawChest extends BaseComponent {
  private readonly ui = this.parts({ boxPicture: GameSprite, boxEffect: GameSpine });

  show(status: REWARD_STATUS): void {
    const { boxPicture, boxEffect } = this.ui;
    const isReady = status === REWARD_STATUS.AVAILABLE;
    boxEffect.setCompleteListener(undefined);
    boxPicture.source = isReady ? '' : status === REWARD_STATUS.RECEIVED ? OPENED_PICTURE : CLOSED_PICTURE;
    boxEffect.source = isReady ? `activity/ui/346/effect/${READY_EFFECT}/${READY_EFFECT}` : '';
    if (isReady) boxEffect.play(READY_EFFECT, true);
  }

  /** Plays the opening. Called at once, before the server has replied to the claim. */
  open(): void {
    const { boxPicture, boxEffect } = this.ui;
    boxPicture.source = OPENED_PICTURE;
    boxEffect.source = `activity/ui/346/effect/${OPENING_EFFECT}/${OPENING_EFFECT}`;
    boxEffect.playOnce(OPENING_EFFECT, () => {
      boxEffect.source = '';
    });
  }
}

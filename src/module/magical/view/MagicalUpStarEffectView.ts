import { GameSpine } from '#extension/game/GameSpine';
import { BaseView } from '#framework/view/base/BaseView';
import { TimeMgr } from '#runtime/TimeMgr';
import { playOnce } from '../items/playOnce';

const EFFECT = 'ui_shengxing';
/** Seconds for which the text stays after the effect. */
const TEXT_DURATION = 0.6;

/** Effect for an artifact's new star. */
export class MagicalUpStarEffectView extends BaseView<{ endCb: () => void }> {
  override skinName = 'magical/prefabs/magicalUpStarEffectView';
  private readonly ui = this.parts({ upStarEffect: GameSpine });

  override updateView(data?: { endCb: () => void }): void {
    playOnce(this.ui.upStarEffect, `magical/ui/spine/${EFFECT}/${EFFECT}`, EFFECT, () => {
      TimeMgr.callLater(TEXT_DURATION, () => {
        data?.endCb();
        this.close();
      });
    });
  }
}

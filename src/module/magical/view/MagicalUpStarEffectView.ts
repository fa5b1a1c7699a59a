import { GameSpine } from '#extension/game/GameSpine';
import { BaseView } from '#framework/view/base/BaseView';
import { TimeMgr } from '#runtime/TimeMgr';
import { playOnce } from '../items/playOnce';

const EFFECT = 'ui_shengxing';
/** Seconds in which the words can still be read. */
const STAY = 0.6;

/** An artifact has won a star. */
export class MagicalUpStarEffectView extends BaseView<{ endCb: () => void }> {
  override skinName = 'magical/prefabs/magicalUpStarEffectView';
  private readonly ui = this.parts({ upStarEffect: GameSpine });

  override updateView(data?: { endCb: () => void }): void {
    playOnce(this.ui.upStarEffect, `magical/ui/spine/${EFFECT}/${EFFECT}`, EFFECT, () => {
      TimeMgr.callLater(STAY, () => {
        data?.endCb();
        this.close();
      });
    });
  }
}

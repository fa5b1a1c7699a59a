import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { SetbackEvent } from '../../advice/Setbacks';
import { HangUpModule } from '../../HangUpModule';
import { HomePart } from './HomePart';

/** Seconds for which the advice is shown. */
const SHOW_TIME = 12;
/** Distance from the chat's latest line. */
const GAP = 4;
/** Other views in which the owl speaks. */
const OWL_VIEWS = ['GuideView', 'StoryView'];

/** Card with the owl's advice after a defeat, and a button that leads there. It disappears by itself. */
export class AdviceCard extends HomePart {
  private readonly ui = this.parts({
    adviceCard: Node,
    adviceWords: Label,
    adviceGo: GameButton,
    gp_chat: Node,
  });
  private secondsShown = 0;

  override addEvents(): void {
    this.hear(HangUpModule.Ins.setbacks, SetbackEvent.Advice, this.begin);
    this.onTap(this.ui.adviceGo, this.onGo);
    this.hear(UIMgr.Ins, UIEventType.Open, this.giveWay);
    this.begin();
  }

  override removeEvents(): void {
    this.stop();
  }

  private begin(): void {
    this.stop();
    if (!HangUpModule.Ins.setbacks.advice) return;
    this.secondsShown = 0;
    this.timers.every(1, this.update);
    this.update();
  }

  /** Hides the card at once when the owl speaks in another view. */
  private giveWay(): void {
    if (OWL_VIEWS.some((name) => UIMgr.Ins.isOpen(name))) this.ui.adviceCard.active = false;
  }

  /**
   * Shows the card once nothing covers the screen. Later, it stays below panels. Drops advice that the player can't follow
   * any more.
   */
  private update(): void {
    const { setbacks, viewOnForce } = HangUpModule.Ins;
    const { adviceCard, adviceWords, gp_chat } = this.ui;
    if (!viewOnForce || OWL_VIEWS.some((name) => UIMgr.Ins.isOpen(name))) return;
    const words = setbacks.advice?.words();
    if (!words || this.secondsShown >= SHOW_TIME) {
      setbacks.forget();
      return;
    }
    this.secondsShown++;
    adviceWords.string = words;
    if (adviceCard.active) return;
    adviceCard.active = true;
    // The chat's line stays where it is: it would move away from the finger.
    adviceCard.y = gp_chat.active ? gp_chat.height + GAP : 0;
    adviceCard.opacity = 0;
    tween(adviceCard).to(0.2, { opacity: 255 }).start();
  }

  private onGo(): void {
    const { setbacks } = HangUpModule.Ins;
    const { advice } = setbacks;
    setbacks.forget();
    advice?.go();
  }

  private stop(): void {
    this.timers.stop(this.update);
    this.ui.adviceCard.active = false;
  }
}

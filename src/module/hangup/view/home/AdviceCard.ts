import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { TimeMgr } from '#runtime/TimeMgr';
import { SetbackEvent } from '../../advice/Setbacks';
import { HangUpModule } from '../../HangUpModule';
import { HomePart } from './HomePart';

/** Seconds for which it can be read. */
const STAYS = 12;
/** The owl speaks there, too. */
const OWL_VIEWS = ['GuideView', 'StoryView'];

/** After a defeat the owl says what would help, and leads there. It disturbs nobody, and goes by itself. */
export class AdviceCard extends HomePart {
  private readonly ui = this.parts({ adviceCard: Node, adviceWords: Label, adviceGo: GameButton });
  private timer = 0;
  private seen = 0;

  override addEvents(): void {
    this.hear(HangUpModule.Ins.setbacks, SetbackEvent.Advice, this.begin);
    this.hear(this.ui.adviceGo, BtnEventType.OnTouchTap, this.onGo);
    this.hear(UIMgr.Ins, UIEventType.Open, this.giveWay);
    this.begin();
  }

  override removeEvents(): void {
    this.rest();
  }

  private begin(): void {
    this.rest();
    if (!HangUpModule.Ins.setbacks.advice) return;
    this.seen = 0;
    this.timer = TimeMgr.callInterval(1, this.look, this);
    this.look();
  }

  /** The owl says one thing at a time. */
  private giveWay(): void {
    if (OWL_VIEWS.some((name) => UIMgr.Ins.isOpen(name))) this.ui.adviceCard.active = false;
  }

  /** It waits until the player is here, and has nothing else before him. What can't be followed any more isn't said. */
  private look(): void {
    const { setbacks, viewOnForce } = HangUpModule.Ins;
    const { adviceCard, adviceWords } = this.ui;
    if (!viewOnForce || OWL_VIEWS.some((name) => UIMgr.Ins.isOpen(name))) {
      adviceCard.active = false;
      return;
    }
    const words = setbacks.advice?.words();
    if (!words || this.seen >= STAYS) {
      setbacks.forget();
      return;
    }
    this.seen++;
    adviceWords.string = words;
    if (adviceCard.active) return;
    adviceCard.active = true;
    adviceCard.opacity = 0;
    tween(adviceCard).to(0.2, { opacity: 255 }).start();
  }

  private onGo(): void {
    const { setbacks } = HangUpModule.Ins;
    const { advice } = setbacks;
    setbacks.forget();
    advice?.go();
  }

  private rest(): void {
    TimeMgr.remove(this.timer);
    this.timer = 0;
    this.ui.adviceCard.active = false;
  }
}

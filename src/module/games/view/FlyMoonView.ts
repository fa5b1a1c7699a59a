import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { ListView } from '#framework/view/list/ListView';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { MoonGame, MoonGameEvent } from '../moon/MoonGame';
import { type RunFrame, RunView } from './RunView';

/** To the Moon: the player throws gifts at the swinging moon. The best run of a day is rewarded. */
export class FlyMoonView extends RunView {
  override skinName = 'activity/prefabs/views/midAutumn/FlyMoonView';
  actCode: number = ActivityType.FairyFlying;
  bulletIcon1 = 'icon/moon-cake';
  bulletIcon2 = 'icon/birthday-cake';
  private readonly ui = this.parts({
    lb_maxScore: Label,
    lb_curGrade: Label,
    tipsList: ListView,
    intro: Node,
    btn_begin: GameButton,
    moonGame: MoonGame,
    moonSky: Node,
    lives: Node,
  });

  protected get frame(): RunFrame {
    return { best: this.ui.lb_maxScore, tips: this.ui.tipsList };
  }

  protected get grade(): number {
    return this.ui.moonGame.points;
  }

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params && { ...params, activityCode: this.actCode });
  }

  override addEvents(): void {
    super.addEvents();
    const { btn_begin, moonGame, moonSky } = this.ui;
    this.onTap(btn_begin, this.start);
    this.hear(moonSky, TouchType.TOUCH_START, () => moonGame.throw());
    this.hear(moonGame, MoonGameEvent.Landed, this.showGrade);
    this.hear(moonGame, MoonGameEvent.End, this.report);
  }

  protected layOut(): void {
    const { moonGame, intro } = this.ui;
    moonGame.bullets = [this.bulletIcon1, this.bulletIcon2];
    moonGame.reset();
    this.showGrade();
    intro.active = true;
  }

  private start(): void {
    if (!this.part) return;
    this.ui.intro.active = false;
    this.ui.moonGame.begin();
    this.begin();
  }

  private showGrade(): void {
    const { lb_curGrade, lives, moonGame } = this.ui;
    lb_curGrade.string = String(this.grade);
    lives.children.forEach((heart, place) => {
      heart.opacity = place < moonGame.lives ? 255 : 70;
    });
  }
}

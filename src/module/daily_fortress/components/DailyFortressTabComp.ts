import type { DailyFortressChapterLO } from '#config/table/dungeons';
import { TimerManager } from '#core/utils/time/TimerManager';
import { num2weekDay } from '#core/utils/time/weekNames';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListEvent } from '#framework/view/list/Cell';
import { PopMgr } from '#framework/view/PopMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { i18n, listed } from '#runtime/i18n';

export interface DailyFortressTabCompVo {
  readonly cfg: DailyFortressChapterLO;
  /** Whether the chapter is open today. */
  readonly unlock: boolean;
}

/** Colours of background, name and time. The chapters take them in turn. */
const COLORS = [
  ['#7d5a3c', '#FFDA68', '#FFAC4A'],
  ['#2f6f8c', '#6DFAE8', '#5ADCF8'],
  ['#4c7a3a', '#BBF88A', '#65E981'],
] as const;

/** Tab of a chapter, with the time until it closes today, or the weekdays on which it opens. */
export class DailyFortressTabComp extends BaseItemRender<DailyFortressTabCompVo> {
  private readonly ui = this.parts({
    ground: GameSprite,
    chapter_img: GameSprite,
    name_lb: Label,
    time_lb: Label,
    choose_img: Node,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.node.getComponent(GameButton) as GameButton, this.handleTap);
    this.timers.every(1, this.showTime);
  }

  override dataChanged(): void {
    const { cfg, unlock } = this.data;
    const { ui } = this;
    const [ground, name, time] = COLORS[(cfg.code + 2) % COLORS.length];
    ui.ground.node.color = ground;
    ui.name_lb.node.color = name;
    ui.time_lb.node.color = time;
    ui.name_lb.string = cfg.chapterName || '--';
    ui.chapter_img.source = cfg.bgIcon && `daily_fortress/ui/ui_atlas/${cfg.bgIcon}`;
    ui.choose_img.active = this.isSelect;
    UIUtils.setGrey(this.node, !unlock);
    this.showTime();
  }

  private showTime(): void {
    if (this.data) this.ui.time_lb.string = this.timeWords;
  }

  private get timeWords(): string {
    const { cfg, unlock } = this.data;
    if (unlock) {
      return TimerManager.getFormatBySecond1(TimerManager.untilMidnight()) + i18n('后结束');
    }
    const days = [...(cfg.weekNumL ?? [])].map((day) => i18n(num2weekDay[day]));
    return i18n('每周${0}开启', listed(days));
  }

  private handleTap(): void {
    if (!this.data.unlock) PopMgr.Ins.show(this.timeWords);
    else if (!this.isSelect) this.node.emit(ListEvent.ListItemTouched, this.index, true);
  }
}

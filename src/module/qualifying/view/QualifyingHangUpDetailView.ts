import { amountsOf } from '#config/column/rewards';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { UIUtils } from '#framework/view/UIUtils';
import { times } from '#rules/growth/costs';
import { earningSeconds } from '#rules/ladder/earnings';
import { idleRates, perHour } from '../idleRates';
import { QualifyingModule } from '../QualifyingModule';
import { QualifyingUtils } from '../QualifyingUtils';

/** The hourly earnings of the player's league, and the amount to claim. */
export class QualifyingHangUpDetailView extends BasePanel {
  override skinName = 'qualifying/prefabs/qualifyingHangUpDetailView';
  private readonly ui = this.parts({
    rewardRatioList: ListView,
    rewardList: ListView,
    hangUpTime: Label,
    getBtn: GameButton,
  });
  /** The level and the number of its due rewards that are shown. */
  private drawn: { level: number; steps: number } | undefined;

  override updateView(): void {
    this.drawn = undefined;
    this.refresh();
    this.timers.every(1, this.refresh);
  }

  override addEvents(): void {
    this.onTap(this.ui.getBtn, () => QualifyingModule.Ins.claimEarnings());
  }

  override onClose(): void {
    this.drawn = undefined;
  }

  private refresh(): void {
    const { level, idleSeconds, earnedSteps: steps } = QualifyingModule.Ins;
    const row = QualifyingUtils.getLevelCfg(level);
    this.ui.hangUpTime.string = TimerManager.getFormatBySecond1(earningSeconds(row, idleSeconds));
    UIUtils.setGrey(this.ui.getBtn.node, !steps);
    if (this.drawn?.level !== level) {
      const rates = idleRates(level).map(({ loader, num }) => ({
        icon: loader.icon,
        tips: perHour(num),
      }));
      this.ui.rewardRatioList.setData(rates);
    } else if (this.drawn.steps === steps) return;
    this.drawn = { level, steps };
    this.ui.rewardList.setData(times(amountsOf(row?.hangUpRewards), steps));
  }
}

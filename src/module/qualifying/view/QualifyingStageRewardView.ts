import { QualifyingHLevelLO } from '#config/table/ladder';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { i18n } from '#runtime/i18n';
import { type LeaguePrize, QualifyingAchieveState } from '../items/QualifyingAchieveRewardViewItem';
import { QualifyingModule, QualifyingModuleEventType } from '../QualifyingModule';
import { QualifyingUtils } from '../QualifyingUtils';

const { CanGet, CantGet, Received } = QualifyingAchieveState;

/** Prizes for reaching each league for the first time. */
export class QualifyingStageRewardView extends BasePanel {
  override skinName = 'qualifying/prefabs/qualifyingStageRewardView';
  private readonly ui = this.parts({ leagueList: ScrollerListComponent });

  override updateView(): void {
    const rows = QualifyingHLevelLO.store.getValues().map(
      ({ key, code, rewards }): LeaguePrize => ({
        level: key,
        code,
        state: this.stateOf(key, code),
        rewards: [...(rewards?.entites ?? [])].map(({ entity }) => entity),
        onClickGetBtn: (prize, level) => this.handleTap(prize, level),
      }),
    );
    this.ui.leagueList.setData(rows);
  }

  override addEvents(): void {
    this.hear(QualifyingModule.Ins, QualifyingModuleEventType.InfoUpdate, () => this.updateView());
  }

  private stateOf(level: number, code: number): QualifyingAchieveState {
    if (QualifyingModule.Ins.isHLevelRewardReceived(code)) return Received;
    return (QualifyingModule.Ins.info?.hLevel ?? 0) >= level ? CanGet : CantGet;
  }

  private handleTap(code: number, level: number): void {
    const state = this.stateOf(level, code);
    if (state === CanGet) QualifyingModule.Ins.claimPrize(code);
    else if (state === Received) PopMgr.Ins.show(i18n('已领取'));
    else PopMgr.Ins.show(i18n('到达${0}段位后即可领取', QualifyingUtils.getLevelCfg(level)?.strName ?? ''));
  }
}

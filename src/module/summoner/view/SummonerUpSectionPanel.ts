import type { Ending } from '#extension/socket/RequestGate';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { SectionPanel } from '#module/hero/view/SectionPanel';
import type { Costs } from '#rules/growth/costs';
import { i18n } from '#runtime/i18n';
import { SummonerModule, SummonerModuleEventType } from '../SummonerModule';
import { SummonerUtils } from '../SummonerUtils';
import { summonerRequests } from '../summonerRequests';
import { summonerState } from '../summonerStep';
import { SummonerUpSectionSuccessView } from '../views';
import { sectionRows } from './sectionRows';

/** Shows the gains and costs of the summoner's next section, and takes the step. */
export class SummonerUpSectionPanel extends SectionPanel<undefined> {
  protected readonly subject = 'summoner';
  protected readonly successView = SummonerUpSectionSuccessView;

  override addEvents(): void {
    super.addEvents();
    // The summoner may have risen although the answer was lost.
    this.hear(SummonerModule.Ins, SummonerModuleEventType.SummonerInfoUpdate, () => {
      if (!summonerRequests.growthGate.asked.size && !this.isDue) this.close();
    });
  }

  override updateView(): void {
    // A second tap may have opened the panel while the first one's step was under way.
    if (!this.isDue) this.close(false);
    else this.draw(i18n('主人升阶'), sectionRows(summonerState().section));
  }

  protected get cost(): Costs {
    return SummonerUtils.getSummonerUpSectionCost(summonerState().section);
  }

  protected get isDue(): boolean {
    return SummonerUtils.isUpSectionLevel();
  }

  protected ask(end: Ending): void {
    summonerRequests.sectionUp(end);
  }

  protected celebrate(): void {
    UIMgr.Ins.open(SummonerUpSectionSuccessView, UILayerType.View);
  }
}

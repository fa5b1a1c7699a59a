import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { GuildOperationType } from '#proxy/proto/GuildProto';
import { captioned, i18n } from '#runtime/i18n';
import { GuildModuleEventType as Event, GuildModule } from '../GuildModule';
import { guildRequests } from '../guildRequests';
import type { Applicant } from '../items/ApplyItemComp';
import { GuildBasePanel } from './GuildBasePanel';

const listEvents = [
  Event.GetApplyListRResponse,
  Event.GuildOperationAgreeJoin,
  Event.GuildOperationAgreeAll,
  Event.GuildOperationRejectJoin,
  Event.GuildOperationRejectAll,
] as const;

/** Players who have applied to the guild. */
export class GuildApplicantListView extends GuildBasePanel {
  override skinName = 'guild/prefabs/view/guildApplicantListView';
  private readonly ui = this.parts({
    countLb: Label,
    applyListView: ScrollerListComponent,
    refuseAllBtn: GameButton,
    agreeAllBtn: GameButton,
  });

  override initRunData(): void {
    this.ui.applyListView.setData([]);
  }

  override updateView(): void {
    const { ui } = this;
    const { applyList } = GuildModule.Ins;
    ui.countLb.string = captioned(i18n('收到请求：'), applyList.length);
    ui.applyListView.setData(
      applyList.map((apply): Applicant => ({ alterOptiId: apply.baseInfo?.playerId, apply })),
      { keepPlace: true },
    );
    for (const button of [ui.refuseAllBtn, ui.agreeAllBtn]) button.isGrey = !applyList.length;
  }

  override addEvents(): void {
    for (const event of listEvents) this.hear(GuildModule.Ins, event, () => this.updateView());
    const { refuseAllBtn, agreeAllBtn } = this.ui;
    const judgeAll = (operation: GuildOperationType) => () => {
      if (GuildModule.Ins.applyList.length) guildRequests.operate(operation);
      else PopMgr.Ins.show(i18n('还没有人申请'));
    };
    this.onTap(refuseAllBtn, judgeAll(GuildOperationType.RejectAll));
    this.onTap(agreeAllBtn, judgeAll(GuildOperationType.AgreeAll));
  }
}

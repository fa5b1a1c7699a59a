import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { awayFor } from '#module/player/awayFor';
import { type Apply_Guild_S2C, GuildOperationType } from '#proxy/proto/GuildProto';
import { guildRequests } from '../guildRequests';
import { presenceOf } from '../memberFacts';

export interface Applicant {
  /** The player's id, by which the row keeps its cell. */
  readonly alterOptiId: number | undefined;
  readonly apply: Apply_Guild_S2C;
}

/** An applicant, with buttons to accept and decline. */
export class ApplyItemComp extends BaseItemRender<Applicant> {
  private readonly ui = this.parts({
    playerHeadNode: PlayerHeadDataComponent,
    nameLb: Label,
    fightCapLb: Label,
    playerStateLb: Label,
    refuseBtn: GameButton,
    agreeBtn: GameButton,
  });

  override onEnable(): void {
    super.onEnable();
    const judge = (operation: GuildOperationType) => () => guildRequests.operate(operation, this.data.apply);
    this.onTap(this.ui.refuseBtn, judge(GuildOperationType.RejectJoin));
    this.onTap(this.ui.agreeBtn, judge(GuildOperationType.AgreeJoin));
  }

  override dataChanged(): void {
    const { ui } = this;
    const { baseInfo } = this.data.apply;
    if (!baseInfo) return;
    ui.playerHeadNode.data = { baseInfo };
    ui.nameLb.string = baseInfo.name;
    ui.fightCapLb.string = NumberFormatUtils.formatNumStyle1(baseInfo.fightCap);
    ui.playerStateLb.string = presenceOf(awayFor(baseInfo)).words;
  }
}

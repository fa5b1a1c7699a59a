import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { GuildMember_Guild_S2C } from '#proxy/proto/GuildProto';

export interface GuildWarMemberItemVo {
  readonly info: GuildMember_Guild_S2C;
  /** Position in the list, from 1. */
  readonly index: number;
}

/** A member of the opponent's guild. */
export class GuildWarMemberItem extends BaseItemRender<GuildWarMemberItemVo> {
  private readonly ui = this.parts({
    order_lb: Label,
    playerHead: PlayerHeadDataComponent,
    name_lb: Label,
    fightcap_lb: Label,
  });

  override dataChanged(): void {
    const { ui } = this;
    const { baseInfo } = this.data.info;
    ui.order_lb.string = String(this.data.index);
    if (baseInfo) ui.playerHead.data = { baseInfo };
    ui.name_lb.string = baseInfo?.name ?? '';
    ui.fightcap_lb.string = NumberFormatUtils.formatNumStyle1(baseInfo?.fightCap ?? 0);
  }
}

import { GuildFlag } from '#component/guild/GuildFlag';
import { strengthText } from '#core/utils/NumberFormatUtils';
import { Label } from '#engine/text/Label';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { GuildModule, GuildModuleEventType } from '#module/guild/GuildModule';
import { guildRequests } from '#module/guild/guildRequests';
import { GuildBasePanel } from '#module/guild/view/GuildBasePanel';
import type { GuildBaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { GuildMember_Guild_S2C } from '#proxy/proto/GuildProto';
import { shownGuildName } from '#rules/guild/words';
import { i18n } from '#runtime/i18n';
import type { GuildWarMemberItemVo } from '../items/GuildWarMemberItem';

export interface GuildWarMemberViewVo {
  readonly guild: GuildBaseInfo_GameDef_S2C;
}

const powerOf = ({ baseInfo }: GuildMember_Guild_S2C) => baseInfo?.fightCap ?? 0;

/** The opponent's guild and its members, the strongest first. */
export class GuildWarMemberView extends GuildBasePanel<GuildWarMemberViewVo> {
  override skinName = 'guild_war/prefabs/view/guild_war_member_view';
  private readonly ui = this.parts({
    flag: GuildFlag,
    guild_name_lb: Label,
    guild_server_lb: Label,
    guild_fightcap_lb: Label,
    member_list: ScrollerListComponent,
  });
  private guildId = 0;

  override initRunData({ guild }: GuildWarMemberViewVo): void {
    const { ui } = this;
    this.guildId = guild.id;
    ui.flag.data = guild;
    ui.guild_name_lb.string = shownGuildName(guild.name);
    ui.guild_server_lb.string = i18n(guild.serverName);
    ui.guild_fightcap_lb.string = strengthText(guild.fightCap);
    ui.member_list.clearForLoading();
    guildRequests.membersOf(guild.id);
  }

  override addEvents(): void {
    this.hear(GuildModule.Ins, GuildModuleEventType.GetGuildMemberListRResponse, this.showMembers);
  }

  override onClose(): void {
    this.guildId = 0;
  }

  private showMembers(members: readonly GuildMember_Guild_S2C[]): void {
    // Another screen may have requested the members of another guild.
    const isOther = ({ baseInfo }: GuildMember_Guild_S2C) =>
      Boolean(baseInfo?.guild?.id) && baseInfo?.guild?.id !== this.guildId;
    if (members.some(isOther)) return;
    if (!members.length) {
      PopMgr.Ins.show(i18n('获取联盟成员信息失败，请关闭后重新打开！'));
      return;
    }
    const sorted = members.toSorted((a, b) => powerOf(b) - powerOf(a));
    const rows = sorted.map((info, i): GuildWarMemberItemVo => ({ info, index: i + 1 }));
    this.ui.member_list.setData(rows);
  }
}

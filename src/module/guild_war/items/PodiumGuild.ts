import { GuildFlag } from '#component/guild/GuildFlag';
import { strengthText } from '#core/utils/NumberFormatUtils';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import type { CommonRankItem_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { shownGuildName } from '#rules/guild/words';
import { i18n } from '#runtime/i18n';

/** One of the first three guilds of the strongest zone. */
export class PodiumGuild extends BaseComponent {
  private readonly ui = this.parts({ flag: GuildFlag, guildName: Label, power: Label, points: Label });

  show(row: CommonRankItem_GameDef_S2C | undefined): void {
    const guild = row?.guildBaseInfo;
    this.node.active = guild !== undefined;
    const { ui } = this;
    ui.flag.data = guild;
    ui.guildName.string = shownGuildName(guild?.name);
    ui.power.string = strengthText(guild?.fightCap);
    ui.points.string = i18n('积分：${0}', row?.key ?? 0);
  }
}

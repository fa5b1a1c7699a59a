import { GuildLevelUpgradeLO } from '#config/table/guild';
import { rankMapToImg } from '#core/constant/ClientEnum';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameRichText } from '#extension/game/GameRichText';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { CommonRankItem_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { shownGuildName } from '#rules/guild/words';
import { i18n } from '#runtime/i18n';
import { drawFlag } from '../guild/GuildFlag';
import { PlayerHeadDataComponent } from './PlayerHeadDataComponent';

/** Part of the ranking screen in which a value is shown. */
export enum RankItemShowType {
  Top3 = 0,
  Oteher = 1,
  Self = 2,
}

/** How a list writes its values and marks its rows. */
export interface RankLook {
  /** Formats a value. By default large numbers are shortened. */
  decorateValueFunc?: (key: number, place: RankItemShowType) => string;
  /** Puts a rich text into the rows. */
  decorateRichTextFunc?: (row: CommonRankItem_GameDef_S2C) => string;
  /** The picture of a rise or fall, or an empty text. */
  decorateRiseFunc?: (row: CommonRankItem_GameDef_S2C) => string;
}

export interface RankRowData extends RankLook {
  rankData: CommonRankItem_GameDef_S2C;
  /** Caption of the value. */
  keyString: string;
  /** Background picture of a row that has a rank. */
  decorateItemBgFunc?: (row: CommonRankItem_GameDef_S2C) => string;
  showServerNum?: boolean;
  /** Called by the button "查看", which is hidden without it. */
  showCheckFunc?: () => void;
  isSelf?: boolean;
  valueSuffix?: string;
}

/** Width that the button "查看" takes from the name. */
const CHECK_BUTTON_WIDTH = 84;
const MEDAL_RANKS = 3;
const LAST_SHOWN_RANK = 200;
/** A rank as text; low ones are shown as "200+". */
export const placeWords = (rank: number): string =>
  rank > LAST_SHOWN_RANK ? `${LAST_SHOWN_RANK}+` : String(rank);

/** A player or a guild in a ranking. */
export class RnakSubViewItem extends BaseItemRender<RankRowData> {
  private readonly ui = this.parts({
    itemBg: GameSprite,
    rankTxt: Label,
    noRankTxt: Node,
    rank_img: GameSprite,
    player_frame_plus: GameSprite,
    playerHead: PlayerHeadDataComponent,
    guildHead: Node,
    guild_bg: GameSprite,
    guild_avatar: GameSprite,
    playerName: Label,
    rankFacts: Node,
    guild_member_gp: Node,
    guild_num: Label,
    server_num: Label,
    keyTxt: Label,
    keyBg: Node,
    valueTxt: Label,
    keyTxt01: Label,
    valueTxt01: Label,
    richText: GameRichText,
    rise_img: GameSprite,
    checkBtn: GameButton,
  });

  private nameWidth = 0;

  override onLoad(): void {
    super.onLoad();
    this.nameWidth = this.ui.playerName.node.width;
    this.onTap(this.ui.checkBtn, () => this.data?.showCheckFunc?.());
  }

  override dataChanged(): void {
    const { ui, data } = this;
    const { playerBaseInfo, guildBaseInfo } = data.rankData;
    const isPlayer = playerBaseInfo !== undefined && guildBaseInfo === undefined;
    ui.checkBtn.node.active = data.showCheckFunc !== undefined;
    ui.playerName.node.width = this.nameWidth - (data.showCheckFunc ? CHECK_BUTTON_WIDTH : 0);
    ui.playerHead.node.active = isPlayer;
    ui.guildHead.active = !isPlayer;
    if (isPlayer) this.drawPlayer(playerBaseInfo);
    else this.drawGuild(guildBaseInfo);
    this.drawPlace();
    this.drawValue();
    ui.rise_img.source = data.decorateRiseFunc?.(data.rankData) ?? '';
  }

  private drawPlayer(player: NonNullable<CommonRankItem_GameDef_S2C['playerBaseInfo']>): void {
    this.ui.playerHead.data = { baseInfo: player };
    this.ui.playerName.string = player.name;
    this.drawServer(player.originalServerId ? player.serverId : 0);
    this.ui.guild_member_gp.active = false;
  }

  private drawGuild(guild: CommonRankItem_GameDef_S2C['guildBaseInfo']): void {
    const { ui, data } = this;
    drawFlag(guild, ui.guild_bg, ui.guild_avatar);
    ui.playerName.string = shownGuildName(guild?.name);
    const most = GuildLevelUpgradeLO.get(guild?.level ?? 0)?.mLimit ?? 0;
    ui.guild_num.string = `${guild?.num ?? 0}/${most}`;
    ui.guild_member_gp.active = guild !== undefined && !data.decorateRichTextFunc;
    this.drawServer(guild?.originalServerId ?? 0);
  }

  private drawServer(server: number): void {
    const { server_num } = this.ui;
    server_num.node.active = this.data.showServerNum === true;
    server_num.string = server ? i18n('[${0}服]', server) : '';
  }

  private drawPlace(): void {
    const { ui, data } = this;
    const { rankData } = data;
    const { rank } = rankData;
    const hasMedal = rank > 0 && rank <= MEDAL_RANKS;
    ui.noRankTxt.active = !rank;
    ui.rank_img.source = rankMapToImg[rank] ?? '';
    ui.player_frame_plus.source = hasMedal ? `rank/ui/rank/phb_img_txk${rank}` : '';
    ui.rankTxt.string = !rank || hasMedal ? '' : placeWords(rank);
    if (!rank) return;
    const ground = hasMedal ? `common/phb_img_mcdi${rank}` : 'common/common_img_touxiangditu';
    ui.itemBg.source = data.decorateItemBgFunc?.(rankData) ?? ResPathUtils.getCommonTexturePath(ground);
  }

  private drawValue(): void {
    const { ui, data } = this;
    const { rankData, keyString, valueSuffix = '' } = data;
    const place = data.isSelf ? RankItemShowType.Self : RankItemShowType.Oteher;
    const value =
      data.decorateValueFunc?.(rankData.key, place) ?? NumberFormatUtils.formatNumStyle1(rankData.key);
    const rich = data.decorateRichTextFunc?.(rankData);
    const isRich = rich !== undefined;
    ui.keyTxt.string = isRich ? '' : keyString;
    ui.valueTxt.string = isRich ? '' : value + valueSuffix;
    ui.keyTxt01.string = isRich ? keyString : '';
    ui.valueTxt01.string = isRich ? value + valueSuffix : '';
    ui.richText.string = rich ?? '';
    ui.richText.node.active = isRich;
    ui.rankFacts.active = ui.server_num.node.active || ui.guild_member_gp.active;
    ui.keyBg.active = !isRich;
  }
}

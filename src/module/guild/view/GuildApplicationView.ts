import { GuildFlag } from '#component/guild/GuildFlag';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { EditBox } from '#engine/text/edit/EditBox';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { GuildBaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { guildNoticeInBrief, shownGuildName } from '#rules/guild/words';
import { i18n } from '#runtime/i18n';
import { GuildModuleEventType as Event, GuildModule } from '../GuildModule';
import type { GuildRow } from '../GuildModuleEventType';
import { guildRequests } from '../guildRequests';
import { memberLimit } from '../joinRules';
import { GuildCreationView2, GuildMainView } from '../views';
import { GuildBasePanel } from './GuildBasePanel';

type Guild = GuildBaseInfo_GameDef_S2C;

const listEvents = [
  Event.GetGuildListRResponse,
  Event.GetApplyGuildRResponse,
  Event.GuildOperationJoin,
  Event.GuildOperationCancelJoin,
] as const;
const membershipEvents = [Event.CreateGuildRResponse, Event.GetPlayerGuildRResponse] as const;

const byRank = (a: Guild, b: Guild) => b.level - a.level || b.fightCap - a.fightCap;

/** Guilds that a player without a guild can join; those with a pending application come first. */
export class GuildApplicationView extends GuildBasePanel {
  override skinName = 'guild/prefabs/view/guildApplicationView';
  private readonly ui = this.parts({
    flag: GuildFlag,
    guildLevelLb: Label,
    guildNameLb: Label,
    guildPlayerCountLb: Label,
    guildFightCapLb: Label,
    guildDescLb: Label,
    searchContentBox: EditBox,
    searchBtn: GameButton,
    createBtn: GameButton,
    backBtn: GameButton,
    guildListView: ScrollerListComponent,
  });
  private rows: GuildRow[] = [];

  override initRunData(): void {
    this.ui.searchContentBox.string = '';
    GuildModule.Ins.getGuildBaseInfo();
  }

  override updateView(): void {
    this.showAll(true);
  }

  override addEvents(): void {
    const { ui } = this;
    const store = GuildModule.Ins;
    this.onTap(ui.searchBtn, this.search);
    this.onTap(ui.backBtn, () => this.showAll());
    this.onTap(ui.createBtn, () => UIMgr.Ins.open(GuildCreationView2, UILayerType.View));
    for (const event of listEvents) this.hear(store, event, this.refresh);
    for (const event of membershipEvents) this.hear(store, event, this.enterHall);
    this.hear(store, Event.SelectGuildInfoItem, ({ data }) => this.choose(data));
    this.hear(store, Event.SearchGuildRResponse, ({ guildList }) => this.showFound([...guildList][0]));
  }

  private get guilds(): Guild[] {
    const { myselfApplicationList, guildInfo } = GuildModule.Ins;
    return [...[...myselfApplicationList].sort(byRank), ...[...guildInfo].sort(byRank)];
  }

  /** Shows all guilds, from the top of the list. */
  private showAll(isLoading = false): void {
    this.ui.backBtn.node.active = false;
    this.ui.guildListView.setData(this.fill(this.guilds), { isLoading });
  }

  /** Updates the list without scrolling, or returns to it from a search result. */
  private refresh(): void {
    const isSearchResult = this.ui.backBtn.node.active;
    if (isSearchResult) this.showAll();
    else this.ui.guildListView.setData(this.fill(this.guilds), { keepPlace: true });
  }

  private search(): void {
    const key = this.ui.searchContentBox.string;
    if (key) guildRequests.search(key);
    else PopMgr.Ins.show(i18n('请输入联盟名称'));
  }

  private showFound(guild: Guild | undefined): void {
    if (!guild) {
      PopMgr.Ins.show(i18n('联盟不存在'));
      return;
    }
    this.ui.backBtn.node.active = true;
    this.ui.guildListView.setData(this.fill([guild]));
  }

  /** Builds the rows and selects the first one. */
  private fill(guilds: readonly Guild[]): GuildRow[] {
    this.rows = guilds.map((guildInfo, index) => ({
      alterOptiId: guildInfo.id,
      guildInfo,
      applied: GuildModule.Ins.isApplied(guildInfo.id),
      selectStatus: index === 0,
      index,
    }));
    this.describe(guilds[0]);
    return this.rows;
  }

  private choose(row: GuildRow): void {
    for (const each of this.rows) {
      const isChosen = each === row;
      if (each.selectStatus === isChosen) continue;
      each.selectStatus = isChosen;
      this.ui.guildListView.updateItem(each.index, each);
    }
    this.describe(row.guildInfo);
  }

  private describe(guild: Guild | undefined): void {
    if (!guild) return;
    const { ui } = this;
    ui.flag.data = guild;
    ui.guildLevelLb.string = `Lv.${guild.level}`;
    ui.guildNameLb.string = shownGuildName(guild.name);
    ui.guildPlayerCountLb.string = `${guild.num}/${memberLimit(guild.level)}`;
    ui.guildFightCapLb.string = NumberFormatUtils.formatNumStyle1(guild.fightCap);
    ui.guildDescLb.string = guildNoticeInBrief(guild.notice) || i18n('这个盟主很懒什么都没留下。');
  }

  private enterHall(): void {
    if (!GuildModule.Ins.isJoinGuild()) return;
    this.close();
    UIMgr.Ins.open(GuildMainView, UILayerType.View);
  }
}

import { Label } from '#engine/text/Label';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { GuildBasePanel } from '#module/guild/view/GuildBasePanel';
import { WarPhase } from '#proxy/proto/GuildProto';
import { i18n } from '#runtime/i18n';
import { GuildWarEventType, GuildWarModule } from '../GuildWarModule';
import { GuildWarFightInfoItem, type GuildWarFightInfoItemVo } from '../items/GuildWarFightInfoItem';
import { MvpPopup } from '../items/MvpPopup';
import { numeral } from '../numeral';
import { warRequests } from '../warRequests';

const ROUNDS = ['第一轮', '第二轮', '第三轮', '第四轮', '第五轮', '第六轮', '第七轮'];
/** The list's place below the player's own match, and without it. Red dots and rings need 8 more on each side. */
const [SHORT_LIST, FULL_LIST] = [
  { y: 109 + 8, height: 527 + 16 },
  { y: 388 + 8, height: 806 + 16 },
];

/** All matches of the zone, round by round. */
export class GuildWarFightInfoView extends GuildBasePanel {
  override skinName = 'guild_war/prefabs/view/guild_war_fight_info_view';
  private readonly ui = this.parts({
    round_lb_01: Label,
    round_lb_02: Label,
    my_guild_item: GuildWarFightInfoItem,
    fight_list: ScrollerListComponent,
    round_tab_bar: TabBarComponent,
    mvps: MvpPopup,
  });
  private round = 0;

  override init(): void {
    this.ui.round_tab_bar.setData(ROUNDS.map((text, index) => ({ index, text: i18n(text) })));
  }

  override initRunData(): void {
    this.round = 0;
    const { roundNum } = this.current;
    this.choose(Math.max(1, this.isMatched ? roundNum : roundNum - 1));
  }

  override addEvents(): void {
    const store = GuildWarModule.Ins;
    this.ui.round_tab_bar.onItemSelectCallback = (index) => this.choose(index + 1);
    this.hear(store, GuildWarEventType.LookMvpBtn, (position, of) => this.ui.mvps.ask(position, of));
    // Matches gain data with each phase. Between two leagues there is nothing to show.
    this.hear(store, GuildWarEventType.GuildWarStatusUpdate, (_, now) => {
      if (now === WarPhase.Close) this.close();
      else warRequests.battles([() => this.isFocus && this.fill()]);
    });
  }

  override onClose(): void {
    this.ui.mvps.close();
  }

  private get current(): { readonly roundNum: number } {
    return GuildWarModule.Ins.curRoundPhaseTiemInfo ?? { roundNum: 1 };
  }

  private get isMatched(): boolean {
    return GuildWarModule.Ins.getCurPhaseInfo().status > WarPhase.GuildMatch;
  }

  private choose(round: number): void {
    const { roundNum } = this.current;
    const refusal =
      round > roundNum
        ? '轮次尚未开启匹配，敬请期待'
        : round === roundNum && roundNum > 1 && !this.isMatched
          ? '联盟匹配中'
          : undefined;
    if (refusal) PopMgr.Ins.show(i18n(refusal));
    else if (round !== this.round) {
      this.round = round;
      this.ui.fight_list.setData([]);
      this.fill();
    }
    this.ui.round_tab_bar.currentIndex = this.round - 1;
  }

  private fill(): void {
    const { ui, round } = this;
    const store = GuildWarModule.Ins;
    const ownMatch = store.getMyGuildBattleInfoByRound(round);
    const ownId = ownMatch?.left?.guildId;
    const matches = store.roundBattleInfos.find((each) => each.round === round)?.battleInfos ?? [];
    const others = [...matches].filter(
      ({ left, right }) => !ownMatch || ![left?.guildId, right?.guildId].includes(ownId),
    );
    const rows = others.map((info): GuildWarFightInfoItemVo => ({ info, round }));
    const isPinned = ownMatch !== undefined && round === this.current.roundNum;
    if (isPinned) ui.my_guild_item.data = { info: ownMatch, round };
    else if (ownMatch) rows.unshift({ info: ownMatch, round });
    ui.my_guild_item.node.active = isPinned;
    ui.round_lb_01.string = isPinned ? i18n('本盟对战') : i18n('第${0}轮对战', numeral(round));
    ui.round_lb_02.string = isPinned ? i18n('其他对战') : '';
    Object.assign(ui.fight_list.node, isPinned ? SHORT_LIST : FULL_LIST);
    ui.fight_list.setData(rows, { keepPlace: true });
  }
}

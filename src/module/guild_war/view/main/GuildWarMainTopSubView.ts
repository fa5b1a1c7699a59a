import { GuildFlag } from '#component/guild/GuildFlag';
import { strengthText } from '#core/utils/NumberFormatUtils';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { SubView } from '#framework/view/base/SubView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { GuildModule } from '#module/guild/GuildModule';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import type { GuildBaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { WarPhase } from '#proxy/proto/GuildProto';
import { shownGuildName } from '#rules/guild/words';
import { i18n } from '#runtime/i18n';
import { GuildWarEventType, GuildWarModule } from '../../GuildWarModule';
import { GuildWarBattleStatus, ROUTES } from '../../types/GuildWarType';

const { EBattleResultWin: WON, EBattleResultLose: LOST, EBattleResultDraw: DRAWN } = BattleOutcome;
const cup = (kind: 1 | 2 | 3) => `guild_war/ui/ui_atlas/gj_icon_jiangbei${kind}`;
const [OUR_CUP, OPPONENT_CUP, EMPTY_CUP] = [cup(1), cup(2), cup(3)];

const VICTORY_EFFECT = 'ui_zhandoushengli_1';

const isDecided = (route: number) =>
  GuildWarModule.Ins.getRouteStatueByRouteIndex(route) >= GuildWarBattleStatus.FightEnd;

/** The two guilds, the roads that each has won, and at the end the winner of the battle. */
export class GuildWarMainTopSubView extends SubView {
  private readonly ui = this.parts({
    peace: Node,
    succ_img_eff: GameSpine,
    cur_round_lb: Label,
    flag_l: GuildFlag,
    flag_r: GuildFlag,
    wenhao_img: Node,
    guila_nam_l: Label,
    guila_nam_r: Label,
    fightcap_l: Label,
    fightcap_r: Label,
    open_member_node_1: GameButton,
  });
  private phase: WarPhase | undefined;
  /** Position of the victory mark on the opponent's half, as in the prefab. */
  private markX = 0;

  override init(root: Node): void {
    super.init(root);
    this.markX = this.ui.succ_img_eff.node.x;
  }

  override initRunData(): void {
    this.showGuilds();
    this.mainLoop();
  }

  override addEvents(): void {
    this.hear(GuildWarModule.Ins, GuildWarEventType.GuildWarStatusUpdate, this.showGuilds);
    this.hear(GuildWarModule.Ins, GuildWarEventType.GetGuildWarInfoRResponse, this.showGuilds);
    this.onTap(this.ui.open_member_node_1, () => {
      const guild = GuildWarModule.Ins.opponent?.guild;
      if (guild) UIMgr.Ins.open('GuildWarMemberView', UILayerType.View, { guild });
    });
  }

  mainLoop(): void {
    this.ui.cur_round_lb.string = i18n('第${0}轮', GuildWarModule.Ins.curRoundPhaseTiemInfo?.roundNum ?? 1);
    this.showCups();
    this.showResult();
  }

  private showGuilds(): void {
    const { ui } = this;
    const phase = GuildWarModule.Ins.getCurPhaseInfo().status;
    this.phase = phase;
    const ownGuild = GuildModule.Ins.playerGuildDetail?.guild;
    ui.flag_l.data = ownGuild;
    ui.guila_nam_l.string = shownGuildName(ownGuild?.name);
    ui.fightcap_l.string = powerOf(ownGuild);
    const isMatched = phase > WarPhase.GuildMatch;
    const opponentGuild = GuildWarModule.Ins.opponent?.guild;
    ui.fightcap_r.string = powerOf(isMatched ? opponentGuild : undefined);
    if (phase < WarPhase.GuildMatch) return;
    const shown = isMatched ? opponentGuild : undefined;
    ui.flag_r.node.active = shown !== undefined;
    ui.flag_r.data = shown;
    ui.wenhao_img.active = shown === undefined;
    ui.guila_nam_r.string = shown ? shownGuildName(shown.name) : i18n(isMatched ? '轮空' : '匹配中');
  }

  private showCups(): void {
    for (const route of ROUTES) {
      const result = GuildWarModule.Ins.getRouteBattleRecordByRouteIndex(route)?.result;
      const decided = isDecided(route);
      // Without a result the cups stay as they were.
      if (decided && !result) continue;
      const isWon = decided && result === WON;
      const isLost = decided && result === LOST;
      this.showCup(`score_icon_l_0${route}`, isWon ? OUR_CUP : EMPTY_CUP, isWon);
      this.showCup(`score_icon_r_0${route}`, isLost ? OPPONENT_CUP : EMPTY_CUP, isLost);
    }
  }

  private showCup(name: string, source: string, glows: boolean): void {
    const sprite = this.getComponent(name, GameSprite);
    const glow = this.getNode(`${name}_eff`);
    if (sprite && sprite.source !== source) sprite.source = source;
    if (glow) glow.opacity = glows ? 255 : 0;
  }

  private showResult(): void {
    const { succ_img_eff, peace } = this.ui;
    const isOver = this.phase !== undefined && ROUTES.every(isDecided);
    const result = isOver ? GuildWarModule.Ins.getMyGuildBattleInfo()?.result : undefined;
    if (isOver && !result) return;
    const mark = succ_img_eff.node;
    const isDecisive = result === WON || result === LOST;
    // The mark is invisible until its animation plays.
    if (isDecisive && !mark.opacity) succ_img_eff.play(VICTORY_EFFECT, false, true);
    mark.opacity = isDecisive ? 255 : 0;
    mark.x = result === WON ? -this.markX : this.markX;
    peace.active = result === DRAWN;
  }
}

function powerOf(guild: GuildBaseInfo_GameDef_S2C | undefined): string {
  return guild?.fightCap ? strengthText(guild.fightCap) : i18n('战力：？？？？');
}

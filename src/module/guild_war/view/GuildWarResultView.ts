import { CommonEffectUtils } from '#component/effect/CommonEffectUtils';
import { GuildFlag } from '#component/guild/GuildFlag';
import { nameOf } from '#engine/assets/paths';
import { Motions } from '#engine/motion/Motions';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { GameButton } from '#extension/game/GameButton';
import { GameSpine } from '#extension/game/GameSpine';
import { ListView } from '#framework/view/list/ListView';
import { GuildBaseView } from '#module/guild/view/GuildBaseView';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import type { GuildBaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { roundRewards } from '#rules/guild/war';
import { shownGuildName } from '#rules/guild/words';
import { i18n } from '#runtime/i18n';
import { MvpPopup } from '../items/MvpPopup';

export interface GuildWarResultViewVo {
  readonly myGuild: GuildBaseInfo_GameDef_S2C;
  /** Undefined if there was no opponent. */
  readonly enemyGuild?: GuildBaseInfo_GameDef_S2C;
  /** Result for the player's guild. */
  readonly result: BattleOutcome;
  /** Roads won and lost. */
  readonly score: readonly [won: number, lost: number];
  readonly breakRouteNum: number;
  readonly round: number;
  /** The player hadn't signed up, so there are no rewards. */
  readonly isOutside?: boolean;
}

const { EBattleResultWin: WON, EBattleResultLose: LOST } = BattleOutcome;
/** Opacity of the rays behind a victory, from 0 to 255. */
const RAYS_OPACITY = 115;
/** Scale of the picture for a draw. */
const DRAW_SCALE = 2;

/** How a round has ended for the player's guild. */
export class GuildWarResultView extends GuildBaseView<GuildWarResultViewVo> {
  override skinName = 'guild_war/prefabs/view/guild_war_result_view';
  override ignoreWidgetTopAdjust = true;
  override ignoreWidgetBottomAdjust = true;
  private readonly ui = this.parts({
    black_bg_node: GameButton,
    rays: Node,
    mask: Node,
    win_strip: Node,
    lose_strip: Node,
    flag_l: GuildFlag,
    flag_r: GuildFlag,
    name_lb_l: Label,
    name_lb_r: Label,
    score_lb_l: Label,
    score_lb_r: Label,
    wenhao_img: Node,
    win_eff: GameSpine,
    win_add_eff: GameSpine,
    lose_eff: GameSpine,
    lose_add_eff: GameSpine,
    draw_img: Node,
    rewards: Node,
    ScrollView_reward: ListView,
    mvp_btn_l: GameButton,
    mvp_btn_r: GameButton,
    mvps: MvpPopup,
  });
  private readonly twList = new Motions();
  private data: GuildWarResultViewVo | undefined;

  override initRunData(data: GuildWarResultViewVo): void {
    const { ui } = this;
    const { myGuild, enemyGuild, result, score } = data;
    this.data = data;
    ui.flag_l.data = myGuild;
    ui.name_lb_l.string = shownGuildName(myGuild.name);
    ui.flag_r.node.active = enemyGuild !== undefined;
    ui.flag_r.data = enemyGuild;
    ui.name_lb_r.string = enemyGuild ? shownGuildName(enemyGuild.name) : i18n('轮空');
    ui.wenhao_img.active = !enemyGuild;
    ui.mvp_btn_r.node.active = enemyGuild !== undefined;
    [ui.score_lb_l.string, ui.score_lb_r.string] = score.map(String);
    ui.rewards.active = !data.isOutside;
    ui.ScrollView_reward.setData(roundRewards(result, data.breakRouteNum));
    AudioMgr.Ins.playSound(result === LOST ? AudioConfig.Battle_Fail : AudioConfig.Battle_Win);
    this.playMask(result);
  }

  override addEvents(): void {
    const { ui } = this;
    this.onTap(ui.black_bg_node, () => {
      // The screen opens by itself, perhaps while the player taps quickly, and shows each result once.
      if (ui.mask.scaleY === 1) this.close();
    });
    for (const button of [ui.mvp_btn_l, ui.mvp_btn_r]) {
      this.onTap(button, () => this.showMvps(button));
    }
  }

  override onClose(): void {
    this.stop();
    this.ui.mvps.close();
  }

  private showMvps(button: GameButton): void {
    const { myGuild, enemyGuild, round } = this.data ?? {};
    const guild = button === this.ui.mvp_btn_l ? myGuild : enemyGuild;
    if (guild && round) this.ui.mvps.ask(button.node.toWorld(), { round, guildId: guild.id });
  }

  /** Opens the band, and plays the result's sign in front of it. */
  private playMask(result: BattleOutcome): void {
    const { ui } = this;
    this.stop();
    const signs = [ui.win_eff, ui.win_add_eff, ui.lose_eff, ui.lose_add_eff].map(({ node }) => node);
    for (const node of [...signs, ui.draw_img, ui.rays]) node.opacity = 0;
    ui.win_strip.active = result !== LOST;
    ui.lose_strip.active = result === LOST;
    if (result === WON) {
      this.playSign(ui.win_eff, ui.win_add_eff);
      this.twList.run(tween(ui.rays).delay(0.2).to(0.3, { opacity: RAYS_OPACITY }));
    } else if (result === LOST) this.playSign(ui.lose_eff, ui.lose_add_eff);
    else {
      ui.draw_img.setScale(0);
      this.twList.run(
        tween(ui.draw_img).to(0.4, { opacity: 255, scale: DRAW_SCALE }, { easing: 'InOutBack' }),
      );
    }
    ui.mask.scaleY = 0;
    this.twList.run(tween(ui.mask).delay(0.2).to(0.3, { scaleY: 1 }));
  }

  /** Plays the sign once, then loops its second effect until the screen closes. Each has the name of its file. */
  private playSign(sign: GameSpine, loop: GameSpine): void {
    const start = () => {
      sign.removeLoadCompletedHandle();
      // Several screens share this animation; each shows other parts of it.
      if (sign === this.ui.win_eff) CommonEffectUtils.setDagongwanchengShowBone(sign, 'GuildWarResultView');
      sign.playOnce(nameOf(sign.source), () => {
        loop.node.opacity = 255;
        loop.play(nameOf(loop.source), true, true);
      });
    };
    sign.node.opacity = 255;
    if (sign.isLoaded) start();
    else sign.setLoadCompletedHandle(start);
  }

  private stop(): void {
    this.twList.stop();
    for (const sign of [this.ui.win_eff, this.ui.lose_eff]) {
      sign.removeLoadCompletedHandle();
      sign.setCompleteListener(null);
    }
  }
}

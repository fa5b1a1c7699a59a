import type { FormationHero } from '#component/hero/HeroFormationViewHeroFormationItemComponent';
import { strengthText } from '#core/utils/NumberFormatUtils';
import { Node } from '#engine/scene/Node';
import type { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { BaseView } from '#framework/view/base/BaseView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { ViewRef } from '#framework/view/viewRef';
import { openRules } from '#module/common/openRules';
import { CommonStageInfoView } from '#module/common/views';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { CommonRankAndRewardPanel } from '#module/rank/views';
import type { Feature } from '#proxy/proto/CommonProto';
import type { PublicPlayerInfo_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { i18n } from '#runtime/i18n';
import type { ArenaFoe, FoeRow } from '../components/SeasonArenaChallengeItem';

/** Seconds for which an opponent's cached team is used. */
const TEAM_LIFETIME = 60;

/** Seconds after which the player's record is requested again, as other players' fights change it. */
const RECORD_LIFETIME = 60;

/** What the page needs of an arena's store. */
interface ArenaStore {
  readonly chalList: readonly ArenaFoe[];
  /** Requests the player's record. */
  askForInfo(): void;
  /** Requests other opponents. */
  refresh(): void;
  challenge(playerId: number): void;
}

/**
 * Page of an arena: the player's record and opponents, and the buttons that all arenas have. Before a challenge, it
 * shows the opponent's team.
 */
export abstract class ArenaPage extends BaseView {
  protected readonly page = this.parts({
    challengeList: ScrollerListComponent,
    rankBtn: GameButton,
    rewardBtn: GameButton,
    recordBtn: GameButton,
    refreshBtn: GameButton,
    helpBtn: GameButton,
    skipGroup: GameButton,
    skipImg: Node,
  });
  protected abstract readonly feature: Feature;
  /** `NoticeType` of the red dot that is on while the player has fights left. */
  protected abstract readonly notice: number;
  protected abstract readonly store: ArenaStore;
  /** The screen with the player's past fights. */
  protected abstract readonly records: ViewRef<undefined>;
  /** Names of the ranking and of its rewards in `RankConfig`. */
  protected abstract readonly ranks: string;
  protected abstract readonly rewards: string;
  /** Whether the player skips the fights, so that only their results show. */
  protected abstract isSkipped: boolean;
  /** The player's rank and points. */
  protected abstract readonly own: { readonly rank: number; readonly grade: number } | undefined;
  /** Labels for the player's rank, points and strength. */
  protected abstract readonly ownLabels: readonly [rank: Label, points: Label, strength: Label];
  /** The opponent whose team was requested last, and whether the player still waits for it. */
  private request: { readonly playerId: number; readonly isWanted: () => boolean } | undefined;

  override updateView(): void {
    this.request = undefined;
    this.drawOwnRecord();
    this.page.challengeList.setData(this.foeRows);
    this.drawSkip();
  }

  override addEvents(): void {
    const { page } = this;
    this.onTap(page.helpBtn, () => openRules(this.feature));
    this.onTap(page.skipGroup, () => {
      this.isSkipped = !this.isSkipped;
      this.drawSkip();
    });
    this.onTapForNews(page.rankBtn, () => this.openRanks(this.ranks));
    this.onTapForNews(page.rewardBtn, () => this.openRanks(this.rewards));
    this.onTapForNews(page.recordBtn, () => UIMgr.Ins.open(this.records, UILayerType.View));
    this.onTapWhileOpen(page.refreshBtn, () => this.store.refresh());
    this.timers.every(RECORD_LIFETIME, this.askForRecord);
    this.hear(PlayerModule.Ins, PlayerModuleEventType.PlayerFightUpdate, this.drawStrengths);
    this.hear(PlayerModule.Ins, PlayerModuleEventType.onPublicPlayerInfoR, this.showTeam);
  }

  /** Whether the arena is open now. If not, the player is told. */
  protected checkOpen(): boolean {
    return true;
  }

  /** Whether the player has a fight left. If not, offers more. */
  protected abstract checkFights(): boolean;

  protected onTapWhileOpen(button: GameButton, act: () => void): void {
    this.onTap(button, () => this.checkOpen() && act());
  }

  /** For buttons that open newer lists than the page: the player's place on it has to be as new. */
  private onTapForNews(button: GameButton, open: () => void): void {
    this.onTapWhileOpen(button, () => {
      this.askForRecord();
      open();
    });
  }

  private askForRecord(): void {
    this.store.askForInfo();
  }

  protected drawOwnRecord(): void {
    const [rank, points] = this.ownLabels;
    rank.string = i18n('我的排名：${0}', this.own?.rank ?? 0);
    points.string = i18n('积分：${0}', this.own?.grade ?? 0);
    this.drawOwnStrength();
  }

  /** Other opponents also come with each reconnect. They take the places of the last ones, without entering the list. */
  protected drawFoes(): void {
    this.page.challengeList.setData(this.foeRows, { keepPlace: true });
  }

  protected drawStrengths(): void {
    this.drawOwnStrength();
    this.drawFoes();
  }

  private drawOwnStrength(): void {
    const { fightCap = 0 } = PlayerModule.Ins.playerInfo ?? {};
    this.ownLabels[2].string = strengthText(fightCap);
  }

  protected drawSkip(): void {
    this.page.skipImg.active = this.isSkipped;
  }

  private get foeRows(): FoeRow[] {
    const foes = this.store.chalList;
    const ownStrength = PlayerModule.Ins.playerInfo?.fightCap ?? 0;
    const beatable = foes.findIndex(({ baseInfo }) => (baseInfo?.fightCap ?? 0) <= ownStrength);
    const suggested = beatable < 0 ? foes.length - 1 : beatable;
    const isDotOn = NoticeMgr.Ins.isNoticeShow(this.notice);
    return foes.map((info, i) => ({
      alterOptiId: info.baseInfo?.playerId,
      info,
      showBg: i % 2 === 0,
      hasDot: isDotOn && i === suggested,
      onClickChallengeBtn: (playerId) => this.onChallenge(playerId),
    }));
  }

  private openRanks(configName: string): void {
    UIMgr.Ins.open(CommonRankAndRewardPanel, UILayerType.View, { configName });
  }

  private onChallenge(playerId: number): void {
    if (!this.checkOpen() || !this.checkFights()) return;
    if (this.isSkipped) {
      this.store.challenge(playerId);
      return;
    }
    this.request = { playerId, isWanted: UIMgr.Ins.followTap(this.root) };
    const { feature: moduleId } = this;
    const team = PlayerModule.Ins.getPublicPlayerData(playerId, moduleId, TEAM_LIFETIME, {
      playerId,
      moduleId,
    });
    if (!team) SocketMgr.Ins.tellIfOffline();
  }

  private showTeam({ baseInfo, heroList }: PublicPlayerInfo_PlayerInfo_S2C, request: unknown): void {
    const { playerId, moduleId } = Object(request) as { playerId?: number; moduleId?: number };
    const { feature, request: last } = this;
    if (!last || playerId !== last.playerId || moduleId !== feature) return;
    // The player may have opened another screen meanwhile.
    if (!last.isWanted()) return;
    const heroes = new Map<number, FormationHero>([...heroList].map((hero) => [hero.pos, hero]));
    UIMgr.Ins.open(CommonStageInfoView, UILayerType.View, {
      heroList: heroes,
      fightCapacity: baseInfo?.fightCap ?? 0,
      rewardList: [],
      isNoShowReward: true,
      titleStr: i18n('挑战信息'),
      isShowFormationBtn: true,
      formationModuleId: feature,
      challengeCB: () => this.challengeShown(last.playerId),
    });
  }

  /** Challenges the opponent whose team was shown, unless others have been drawn meanwhile, as after a reconnect. */
  private challengeShown(playerId: number): void {
    const isOffered = this.store.chalList.some(({ baseInfo }) => baseInfo?.playerId === playerId);
    if (!isOffered) PopMgr.Ins.show(i18n('对手已更换，请重新选择'));
    // The answer to the last challenge may have come while the opponent's team was shown.
    else if (this.checkFights()) this.store.challenge(playerId);
  }
}

import type { FormationHero } from '#component/hero/HeroFormationViewHeroFormationItemComponent';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import type { Label } from '#engine/text/Label';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { BaseView } from '#framework/view/base/BaseView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonRulerHelperView, CommonStageInfoView } from '#module/common/views';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { CommonRankAndRewardPanel } from '#module/rank/views';
import type { Feature } from '#proxy/proto/CommonProto';
import type { PublicPlayerInfo_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { i18n } from '#runtime/i18n';
import type { ArenaFoe, FoeRow } from '../components/SeasonArenaChallengeItem';

/** Seconds for which an opponent's cached team is used. */
const TEAM_LIFETIME = 60;

/** Base of both arenas' pages. Before a challenge, it shows the opponent's team. */
export abstract class ArenaPage extends BaseView {
  protected abstract readonly feature: Feature;
  /** `NoticeType` of the red dot that is on while the player has fights left. */
  protected abstract readonly notice: number;
  /** Id of the opponent whose team was requested; 0 if none. */
  private requestedPlayer = 0;

  protected abstract challenge(playerId: number): void;

  override updateView(): void {
    this.requestedPlayer = 0;
  }

  override addEvents(): void {
    this.hear(PlayerModule.Ins, PlayerModuleEventType.onPublicPlayerInfoR, this.showTeam);
  }

  protected rowsOf(foes: readonly ArenaFoe[]): FoeRow[] {
    const ownStrength = Number(PlayerModule.Ins.playerInfo?.fightCap ?? 0);
    const beatable = foes.findIndex(({ baseInfo }) => Number(baseInfo?.fightCap ?? 0) <= ownStrength);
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

  protected abstract onChallenge(playerId: number): void;

  protected askForTeam(playerId: number): void {
    this.requestedPlayer = playerId;
    const { feature: moduleId } = this;
    PlayerModule.Ins.getPublicPlayerData(playerId, moduleId, TEAM_LIFETIME, { playerId, moduleId });
  }

  protected showStrength(label: Label): void {
    const { fightCap = 0 } = PlayerModule.Ins.playerInfo ?? {};
    label.string = i18n('战力：${0}', NumberFormatUtils.formatNumStyle1(fightCap));
  }

  protected openRanks(configName: string): void {
    UIMgr.Ins.open(CommonRankAndRewardPanel, UILayerType.View, { configName });
  }

  protected openHelp(): void {
    UIMgr.Ins.open(CommonRulerHelperView, UILayerType.Tooltip, { moduleId: this.feature });
  }

  private showTeam({ baseInfo, heroList }: PublicPlayerInfo_PlayerInfo_S2C, request: unknown): void {
    const { playerId, moduleId } = Object(request) as { playerId?: number; moduleId?: number };
    const { feature, requestedPlayer } = this;
    if (!requestedPlayer || playerId !== requestedPlayer || moduleId !== feature) return;
    // The player may have opened another screen meanwhile.
    if (!UIMgr.Ins.isInFront(this.root)) return;
    const heroes = new Map<number, FormationHero>([...(heroList ?? [])].map((hero) => [hero.pos, hero]));
    UIMgr.Ins.open(CommonStageInfoView, UILayerType.View, {
      heroList: heroes,
      fightCapacity: Number(baseInfo?.fightCap ?? 0),
      rewardList: [],
      isNoShowReward: true,
      titleStr: i18n('挑战信息'),
      isShowFormationBtn: true,
      formationModuleId: feature,
      challengeCB: () => this.challenge(requestedPlayer),
    });
  }
}

import { samples } from '#framework/view/samples';
import { GuildModule } from '#module/guild/GuildModule';
import { HeroModule } from '#module/hero/HeroModule';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import { GuildBaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { RouteInfo_GuildWar_S2C } from '#proxy/proto/GuildWarProto';
import { GuildWarModule } from './GuildWarModule';
import { noteSeen, unseenResult } from './seenResults';
import { GuildWarTowerPos, ROUTES, RouteType } from './types/GuildWarType';
import * as views from './views';

const ownGuild = () => GuildModule.Ins.playerGuildDetail?.guild ?? new GuildBaseInfo_GameDef_S2C();

/** Marks the last round's result as seen, as it would open above the screen. */
const withoutResult = () => {
  const unseen = unseenResult();
  if (unseen) noteSeen(unseen);
};

export default samples(views, {
  GuildWarMain2View: withoutResult,
  GuildWarMainView: withoutResult,
  GuildWarResultView: () => ({
    myGuild: ownGuild(),
    enemyGuild: GuildWarModule.Ins.opponent?.guild,
    round: 1,
    result: BattleOutcome.EBattleResultWin,
    score: [2, 1] as const,
    breakRouteNum: 2,
  }),
  GuildWarFightDetailView: () => ({
    records: GuildWarModule.Ins.myRecords,
    leftGuildId: ownGuild().id,
    rightGuildId: GuildWarModule.Ins.opponent?.guild?.id,
    round: 1,
    isNeedCal: true,
    isShowLeftNum: true,
  }),
  GuildWarRouteInfoView: () => ({
    routeInfo: GuildWarModule.Ins.getMyRouteInfoByRouteIndex(RouteType.Mid) ?? new RouteInfo_GuildWar_S2C(),
  }),
  GuildWarMemberView: () => ({ guild: GuildWarModule.Ins.opponent?.guild ?? ownGuild() }),
  // Where the towers stand on a phone.
  GuildWarSelectRocketView: () => ({
    towerPos: ROUTES.map((route) => {
      const [, [x, y]] = GuildWarTowerPos[route];
      return { x: 360 + x, y: 668 + y };
    }),
  }),
  GuildWarFormationShowView: () => ({
    heroList: HeroModule.Ins.heroList.slice(0, 5).map(({ uuid, code, level, starLevel, dermaCode }, i) => ({
      uuid,
      code,
      level,
      starLevel,
      dermaCode,
      pos: i + 1,
    })),
  }),
});

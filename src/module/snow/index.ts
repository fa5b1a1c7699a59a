import type { Triple } from '#config/column/columns';
import { releases } from '#core/stage/releases';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { RegisterActConfig } from '#module/activity/ActivityConfig';
import { ActivityModule } from '#module/activity/ActivityModule';
import { marketDot } from '#module/activity/market';
import { paidTurns } from '#module/activity/paidTurns';
import { NoticeType } from '#module/notice/NoticeType';
import { RankModule } from '#module/rank/RankModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { dueIn } from '#rules/activities/activityRule';
import { contest, contestThing, thingOfContest } from '#rules/activities/contest';
import { eating } from '#rules/activities/eating';
import { harvest } from '#rules/activities/harvest';
import { snowField } from '#rules/activities/snowField';
import { ActView249Game } from './ActView249Game';
import { watchNextGift } from './nextGift';
import { ActView18, ActView19, ActView249, ActView1018, Actview23, Actview1023 } from './views';

const { SnowmanMerge, ResourceRanking, ThanksgivingFeast } = ActivityType;

releases.autoPlays.push(() => ActView249Game.Ins.isOpenAuto);

/** Whether the reward for a field's target snowman can be claimed. */
const canClaimTarget = () => dueIn(snowField, ActivityModule.Ins.read(SnowmanMerge, snowField)).length > 0;

RegisterActConfig(SnowmanMerge, {
  view: ActView249,
  rule: snowField,
  moduleInfo: {
    afterDataUpdate() {
      NoticeMgr.Ins.updateNotice(NoticeType.ACT_249_REDPOINT);
      RankModule.Ins.clearLocalRankList(RankingType.RankingTypeNewZoneBeachRank);
    },
  },
  setNoticeTree(code) {
    NoticeMgr.Ins.registerCB(NoticeType.ACT_249_REDPOINT, canClaimTarget, ActivityModule.Ins);
    const parts = [NoticeType.ACT_249_REDPOINT, marketDot(code)];
    NoticeMgr.Ins.setChildType(NoticeType.makeActivityType(code), parts);
  },
  setActentranceTopProp() {
    const config = ActivityModule.Ins.read(SnowmanMerge, snowField)?.config;
    const data = config?.price.map(([type, code, num]) => [type, code, num > 0] as const);
    return data && { data, gap: 35 };
  },
});

const thing = (code: number): Triple => [EntityType.EEntityTypeItem, code, 1];

for (const [code, view] of [
  [ResourceRanking, Actview23],
  [ThanksgivingFeast, Actview1023],
] as const) {
  const itemActivity = thingOfContest(code);
  const priceOf = () => {
    const info = ActivityModule.Ins.lastInfo(itemActivity);
    return info ? [thing(contestThing.config(info.config).item)] : [];
  };
  RegisterActConfig(code, { view, ...paidTurns(code, contest, priceOf) });
  RegisterActConfig(itemActivity, { rule: contestThing });
}

// They open from their festivals' own screens.
for (const [code, view] of [
  [ActivityType.MoonCakeEating, ActView18],
  [ActivityType.TangYuanEating, ActView1018],
] as const)
  RegisterActConfig(code, {
    view,
    ...paidTurns(code, eating, ({ foods }) => foods.map((food) => thing(food.code))),
  });

// The server declares the Lantern Wishes as another edition of this activity.
RegisterActConfig(ActivityType.CutDownTrees, {
  view: ActView19,
  rule: harvest,
  moduleInfo: { afterDataUpdate: watchNextGift },
});

import type { Triple } from '#config/column/columns';
import { EquipUpsectionCostsLO, HeroArtifactLO, RuneLO } from '#config/table/gear';
import { HeroLO } from '#config/table/heroes';
import { MagicalLO } from '#config/table/magicals';
import { PerformType } from '#core/constant/ClientEnum';
import { GameMgr } from '#core/manager/GameMgr';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { engine } from '#engine/Engine';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleModule } from '#module/battle/BattleModule';
import { CommonModule } from '#module/common/CommonModule';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HeroModule } from '#module/hero/HeroModule';
import { sensitiveCheck } from '#module/player/sensitiveCheck';
import { StoryMgr } from '#module/story/StoryMgr';
import { BattleType } from '#proxy/proto/BattleProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { FriendProxy } from '#proxy/proxy/FriendProxy';
import { HeroProxy } from '#proxy/proxy/HeroProxy';
import { QualifyingProxy } from '#proxy/proxy/QualifyingProxy';
import { TestProxy } from '#proxy/proxy/TestProxy';
import { Dictionary } from '#runtime/Dictionary';
import { i18n } from '#runtime/i18n';
import { ModuleMgr } from '#runtime/ModuleMgr';
import { single } from '#runtime/single';
import { tryReadJson } from '#runtime/tryReadJson';
import { GMModule } from './GMModule';
import { GMProfilerView, GMSwitchLangView } from './views';

type Operation = (texts: readonly string[]) => void;

/** Code of the hero that `addKind` adds, if the tables have it. */
const DEFAULT_HERO = 41000001;

const log = (...values: unknown[]) => GMModule.Ins.log(...values);
/** Number in the first field; 0 for an empty text. */
const numberOf = ([text]: readonly string[]) => Number(text);

function grant(things: readonly Triple[]): void {
  const rewards = JSON.stringify(things);
  log('执行外挂', rewards);
  GMModule.Ins.oper('AddRewards', JSON.stringify({ rewards }));
}

/** Grants one thing of each code. */
const grantAll = (type: EntityType, codes: Iterable<number>) =>
  grant(Array.from(new Set(codes), (code): Triple => [type, code, 1]));

/** Speed in the first field. Other texts than numbers above 0 are refused with a message. */
function speedOf(texts: readonly string[]): number | undefined {
  const speed = numberOf(texts);
  if (speed > 0 && Number.isFinite(speed)) return speed;
  PopMgr.Ins.show(i18n('请输入大于0的数字'));
  return undefined;
}

/** Store of a feature, or undefined after a message if the feature's code isn't loaded yet. */
function storeOf<S>(name: string): S | undefined {
  const type = ModuleMgr.stores[name];
  if (!type) PopMgr.Ins.show(i18n('暂未开启'));
  return type && (single(type) as unknown as S);
}

const refreshQualifying = () => QualifyingProxy.Ins.GetClientInfoRequest([]);

function addAttr([pos, text]: readonly string[]): void {
  const place = Number(pos);
  if (!Number.isInteger(place) || place <= 0) return;
  const pairs = text ? tryReadJson<(readonly [type: number, value: number])[]>(text) : [];
  const isValid =
    Array.isArray(pairs) && pairs.every((pair) => Array.isArray(pair) && pair.every(Number.isInteger));
  if (!isValid) {
    PopMgr.Ins.show(i18n('属性格式有误'));
    return;
  }
  const attrs = new Dictionary<number, number>();
  for (const [type, value] of pairs) attrs.add(type, value);
  TestProxy.Ins.AddAttrRequest({ pos: place, attrs }, []);
}

/** Commands that run on the client, by name. Each gets the texts of its fields. */
export const GMCustomCommand: Readonly<Record<string, Operation>> = {
  passMine: (texts) =>
    GMModule.Ins.send('test', 'MakeTestOper', { cmd: 'setAbyssMazeLayer', extra: String(numberOf(texts)) }),
  resetMine: () => GMModule.Ins.send('test', 'MakeTestOper', { cmd: 'resetAbyssMaze' }),

  allRune: (texts) => {
    const runes = RuneLO.store.getValues().filter(({ level }) => level === numberOf(texts));
    grantAll(
      EntityType.EEntityTypeRune,
      runes.map(({ code }) => code),
    );
  },
  allNStartHero: (texts) => {
    const heroes = HeroLO.store.getValues().filter(({ initStar }) => initStar === numberOf(texts));
    grantAll(
      EntityType.EEntityTypeHero,
      heroes.map(({ code }) => code),
    );
  },
  addKind: () => {
    const code = HeroLO.get(DEFAULT_HERO) ? DEFAULT_HERO : HeroLO.store.getKeys()[0];
    GMModule.Ins.oper('addHeroNew', JSON.stringify({ code, num: 1 }), ({ clientReward }) => {
      const pos = HeroModule.Ins.firstEmptyPos;
      const [hero] = clientReward?.heros ?? [];
      if (pos && hero) HeroProxy.Ins.HeroPutOnRequest({ pos, uuid: hero.uuid }, []);
    });
  },
  allNStartArtifact: (texts) => {
    const toys = HeroArtifactLO.store.getValues().filter(({ color }) => color === numberOf(texts));
    grantAll(
      EntityType.EEntityTypeHeroArtifact,
      toys.map(({ code }) => code),
    );
  },
  allNStartEquip: (texts) => {
    const pieces = EquipUpsectionCostsLO.store.filter(({ color }) => color === numberOf(texts));
    grantAll(
      EntityType.EEntityTypeEquip,
      pieces.map(({ code }) => code),
    );
  },
  allNStartNewEquip: (texts) => {
    const pieces = EquipUpsectionCostsLO.store.filter(({ section }) => section === numberOf(texts));
    PopMgr.Ins.show(i18n('添加${0}件新装备', pieces.length));
    grantAll(
      EntityType.EEntityTypeEquip,
      pieces.map(({ code }) => code),
    );
  },
  ClearHeroBag: () => TestProxy.Ins.ClearHeroBagRequest([]),

  testoffline: () => SocketMgr.Ins.testClose(),
  storyTest: (texts) => StoryMgr.Ins.playStory(numberOf(texts)),
  addFriend: (texts) => {
    const friend = { friendId: numberOf(texts) || 0 };
    FriendProxy.Ins.AddFriendRequest(friend, [friend]);
  },

  addAttr,
  setSpeed: (texts) => {
    engine.speed = speedOf(texts) ?? engine.speed;
  },
  setHangupSpeed: (texts) => {
    const speed = speedOf(texts);
    const runtime = BattleModule.Ins.getRuntime(BattleType.EBattleTypeHangUpSystem);
    if (speed) runtime?._view?.battle_main.setLocalSpeedMul(speed);
  },
  autoTorch: () => HangUpModule.Ins.autoTorch(),
  showProfiler: () => {
    if (UIMgr.Ins.isOpen(GMProfilerView)) UIMgr.Ins.close(GMProfilerView);
    else UIMgr.Ins.open(GMProfilerView, UILayerType.GM);
  },

  addAllMagical: (texts) => {
    const num = numberOf(texts) || 1;
    grant(MagicalLO.store.getKeys().map((code) => [EntityType.EEntityTypeMagical, code, num]));
  },
  openActivityView: (texts) => {
    const code = numberOf(texts);
    if (code) storeOf<{ openViewByCode(code: number): void }>('ActivityModule')?.openViewByCode(code);
    else PopMgr.Ins.show(i18n('请输入活动code'));
  },
  skipBattle: () => {
    CommonModule.Ins.isSkipBattleBtn = true;
  },

  enrollGuildPlayer: () => GMModule.Ins.oper('enrollGuildPlayer'),
  forceEnrollGuild: () => GMModule.Ins.oper('forceEnrollGuild'),
  modifyOffsetTime: () => GMModule.Ins.oper('modifyOffsetTime'),
  switchLanguage: () => UIMgr.Ins.open(GMSwitchLangView, UILayerType.GM),

  addQualifyingChallengeTimes: (texts) => {
    log('执行外挂：添加排位赛挑战次数');
    const extra = JSON.stringify({ times: numberOf(texts) || 1 });
    GMModule.Ins.oper('addQualifyingBattleTimes', extra, refreshQualifying);
  },
  setQualifyingLevel: (texts) => {
    log('执行外挂：设置排位赛等级');
    const extra = JSON.stringify({ level: numberOf(texts) || 1 });
    GMModule.Ins.oper('changeQualifyingLevel', extra, refreshQualifying);
  },
  showQualifyingEntrance: () => {
    const store = storeOf<{ tempShowEntrance: boolean }>('QualifyingModule');
    if (store) store.tempShowEntrance = true;
  },

  sensitiveCheck: ([text = '']) => {
    if (SDKMgr.Ins.getPerformConfig<unknown>(PerformType.ChatDetect, 0)) sensitiveCheck(text, log);
    else PopMgr.Ins.show('未开启敏感词检测');
  },
  serverCrossDay: () =>
    GMModule.Ins.oper('serverCrossDay', undefined, ({ retExtra }) => {
      const time = Number.parseInt(retExtra, 10);
      if (time > 0) GameMgr.Ins.updateTimeDValue(time);
    }),
};

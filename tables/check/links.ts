import * as t from '#config/tables';
import { Feature } from '#proxy/proto/CommonProto';
import { creepSlots, features, jumps, leadsTo, linked, links } from '../format/links';
import { numbersIn, rowsOf } from './readRows';

leadsTo(
  Feature.Ranking,
  Feature.Task,
  Feature.TaskSecAchieve,
  Feature.Friend,
  Feature.Bag,
  Feature.Campaign,
  Feature.Champion,
  Feature.CrystalTower,
  Feature.Hero,
  Feature.HeroGaCha,
  Feature.StarDoor,
  Feature.ShopMystical,
  Feature.SeasonArena,
  Feature.DailyFortress,
  Feature.Equip,
  Feature.TouchGoldHand,
  Feature.Guild,
  Feature.HangUpSystem,
  Feature.HangUpSystemEarn,
  Feature.Canyon,
  Feature.ServerArena,
  Feature.Qualifying,
  Feature.FishTank,
  Feature.TrialBoss,
  Feature.ServerBoss,
  Feature.AbyssMaze,
  Feature.FriendPet,
  Feature.Recharge,
);

const slots = ['creep1', 'creep2', 'creep3', 'creep4', 'creep5'];
const skills = ['actSkill', 'posSkill1', 'posSkill2', 'posSkill3'];

linked(
  [t.HeroLO, ['avatarCode'], t.AvatarLO],
  [t.HeroLO, ['normalSkill', ...skills], t.SkillBaseLO],
  [t.HeroAwakeLO, skills, t.SkillBaseLO],
  [t.HeroHandbookLO, ['code'], t.HeroLO],
  [t.HeroUpstarCostsLO, ['code', 'nextCode'], t.HeroLO],
  [t.HeroDermaLO, ['code'], t.AvatarLO],
  [t.HeroDermaLO, ['subType'], t.HeroHandbookLO],
  [t.SummonerDermaLO, ['code'], t.AvatarLO],
  [t.AvatarLO, ['subtype'], t.ItemLO],
  [t.SkillBaseLO, ['skillEffect'], t.SkillEffectLO],
  [t.SkillBaseLO, ['nextCode'], t.SkillBaseLO],
  [t.SkillEffectLO, ['buffs'], t.BuffLO],
  [t.BuffLO, ['type'], t.BuffResLO],
  [t.CreepLO, ['heroId'], t.HeroLO],
  [t.HangUpCreepLO, slots, creepSlots],
  [t.HangUpLO, ['round'], t.HangUpCreepLO],
  [t.HangUpLO, ['rewardsShow'], t.HangUpLO],
  [t.HangUpTurretLO, ['skill'], t.SkillBaseLO],
  [t.HeroArtifactLO, ['nextCode'], t.HeroArtifactLO],
  [t.ToyMakerPoolLO, ['code'], t.HeroArtifactLO],
  [t.EquipUpgradeCostsLO, ['code'], t.EquipLO],
  [t.EquipUpsectionCostsLO, ['code'], t.EquipLO],
  [t.ItemLO, ['type'], t.ItemTypeLO],
  [t.ItemLO, ['goodsId'], t.ShopLO],
  [t.RefreshShopLO, ['id'], t.ShopLO],
  [t.RefreshShopLO, ['shopType'], t.ShopWorkLO],
  [t.MainWayLO, ['ways'], t.WayLO],
  [t.SummonerTitleLO, ['jumpModule'], t.WayLO],
  [t.GuideFlowLO, ['steps'], t.GuideStepLO],
  [t.GuideStepLO, ['storyID'], t.StorySubLO],
  [t.ModuleOpenLO, ['moduleId'], t.UnlockLO],
  [t.ItemLO, ['moduleId'], features],
  [t.WayLO, ['moduleId'], jumps],
  [t.TaskLO, ['jumpModule'], jumps],
  [t.SecondAchievementTaskLO, ['jumpModule'], jumps],
  [t.ShopWorkLO, ['moduleType'], features],
  [t.PublicBuyCostLO, ['type'], features],
  [t.EntranceTimeLO, ['id'], features],
);

/** Codes in cells that name a row which the other table lacks. */
export function brokenLinks(): string[] {
  return links.flatMap(([table, columns, target]) =>
    rowsOf(table).flatMap((row) =>
      columns.flatMap((column) =>
        numbersIn(row[column])
          .filter((code) => !target.get(code))
          .map((code) => `${table.name}.${column} names ${code}, which ${target.name} lacks`),
      ),
    ),
  );
}

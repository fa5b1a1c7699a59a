import { MagicalLO } from '#config/table/magicals';
import { HeroArtifactModule } from '#module/hero_artifact/HeroArtifactModule';
import { MagicalModule } from '#module/magical/MagicalModule';
import { stocks } from '#module/net/stocks';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import type {
  Equip_GameDef_S2C,
  HeroArtifact_GameDef_S2C,
  Magical_GameDef_S2C,
  Rune_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import { MagicalType } from '#proxy/proto/MagicalProto';
import { GearStore } from './GearStore';
import { SingleGearStore } from './SingleGearStore';

/**
 * The player's gear. The modules of runes, toys and magic artifacts load theirs when these features open, or when their
 * `Ins` is first used.
 */
export const gear = {
  /** Each hero always has the same pieces. */
  equip: new GearStore<Equip_GameDef_S2C>(EntityType.EEntityTypeEquip),
  /** Free runes of a code are a stack; each worn one has a record of its own, with its slot. */
  rune: new GearStore<Rune_GameDef_S2C>(EntityType.EEntityTypeRune),
  toy: new SingleGearStore<HeroArtifact_GameDef_S2C>({
    type: EntityType.EEntityTypeHeroArtifact,
    feature: Feature.HeroArtifact,
    canRaise: (toy) => HeroArtifactModule.Ins.isArtifactCanUpStar(toy),
  }),
  /** Magic artifacts, and stacks of the materials that they are fed with. */
  magical: new SingleGearStore<Magical_GameDef_S2C>({
    type: EntityType.EEntityTypeMagical,
    feature: Feature.Magical,
    isWearable: ({ code }) => MagicalLO.get(code)?.type === MagicalType.Normal,
    canRaise: ({ uuid }) =>
      MagicalModule.Ins.isMagicalCanUpLevel(uuid) || MagicalModule.Ins.isMagicalCanUpStar(uuid),
  }),
};

stocks.push(
  // By code, as a rune gets another uuid when a hero puts it on.
  () => gear.rune.stock(({ code }) => `rune ${code}`),
  () => gear.toy.stock(),
  () => gear.magical.stock(),
);

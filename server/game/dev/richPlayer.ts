import { ItemLO, PropertyColorLO } from '#config/table/items';
import { PlayerLevelUpgradeLO } from '#config/table/player';
import { EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { ItemType } from '#proxy/proto/PropProto';
import { type Amount, countOf, give } from '../entities';
import type { Player } from '../Player';

/** Number of each currency and common material that a rich player has. */
const MATERIAL_COUNT = 20_000_000;
/** Number of each other item. */
const ITEM_COUNT = 500;

/** The modules that give something to rich players, in this order: later gifts build on earlier ones. */
const MODULES = [
  'LoginGame',
  'HangUpSystem',
  'Summoner',
  'SummonerDerma',
  'Hero',
  'HeroDerma',
  'Equip',
  'Rune',
  'HeroArtifact',
  'Magical',
  'TransformHero',
  'BattleFormation',
  'DailyFortress',
  'Champion',
  'Canyon',
  'Fishing',
  'Friend',
  'FriendPet',
  'Mail',
  'SeasonArena',
  'ServerArena',
  'Qualifying',
  'Guild',
  'GuildWar',
  // What a test or a benchmark adds.
  'Test',
] as const;

const gifts: { [Module in (typeof MODULES)[number]]?: (player: Player) => void } = {};

/**
 * Sets what a module gives to rich players, who own everything for trying the game out:
 * `enrich('HangUpSystem', (player) => { own(player).section = 200; });`
 * It runs at every login, so it only adds what is missing.
 */
export function enrich(module: keyof typeof gifts, add: (player: Player) => void): void {
  gifts[module] = add;
}

function* everything(): Generator<Amount> {
  for (const { type, code } of PropertyColorLO.store) {
    if (type === EntityType.EEntityTypeMoney) yield [type, code, MATERIAL_COUNT];
  }
  yield [EntityType.EEntityTypeExp, Experience.EExpTypeVip, MATERIAL_COUNT];
  for (const { id, type, maxNum } of ItemLO.store.getValues()) {
    // These are converted at once, so they would be given again at each login.
    if (type === ItemType.EPropTypeQuickOutPut) continue;
    const wanted = type === ItemType.EPropTypeGemeral ? MATERIAL_COUNT : ITEM_COUNT;
    yield [EntityType.EEntityTypeItem, id, maxNum ? Math.min(maxNum, wanted) : wanted];
  }
}

/** The session in which each role was last given things. */
const sessions = new WeakMap<Player['role'], string>();

/** Called at each login. A reconnect continues the session, and gives nothing back that the player has spent in it. */
export function makeRich(player: Player): void {
  if (sessions.get(player.role) === player.session) return;
  sessions.set(player.role, player.session);
  player.role.level = Math.max(player.role.level, PlayerLevelUpgradeLO.store.length);
  const missing = [...everything()].map(([type, code, num]): Amount => {
    return [type, code, num - countOf(player, type, code)];
  });
  give(
    player,
    missing.filter(([, , num]) => num > 0),
  );
  for (const module of MODULES) gifts[module]?.(player);
}

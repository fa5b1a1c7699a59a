import { PlayerLevelUpgradeLO, SummonerUpSectionLO } from '#config/table/player';
import { VipUpgradeLO } from '#config/table/shops';
import { SecondAchievementTaskLO, TaskLO } from '#config/table/tasks';
import { Protocol } from '#proxy/define/Protocol';
import { BattleSide, BattleType } from '#proxy/proto/BattleProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { ProtocolId } from '#proxy/proto/protocol';
import { TaskDeed } from '#proxy/proto/TaskProto';
import * as TestProto from '#proxy/proto/TestProto';
import { heroSectionByLevel, heroTopLevel } from '#rules/growth/heroLevels';
import { summonerSectionCap } from '#rules/growth/summonerLevels';
import { demand } from '../ErrorCode';
import { jumpTo } from '../game/adventure/jumpTo';
import { moneyOf, tellMoney } from '../game/bag/tellMoney';
import { newBattle, showBattle } from '../game/battles/battles';
import { creepTeam, trialTeam } from '../game/battles/trial';
import { command, Extra, runCommand } from '../game/dev/commands';
import { countOf, give, take } from '../game/entities';
import { artifacts } from '../game/gear/magicals';
import { putDown as putDownRunes, runesOf } from '../game/gear/runes';
import { toys } from '../game/gear/toys';
import { type AnyHandler, handlers } from '../game/handlers';
import { addToHeroes } from '../game/heroes/hero';
import { heroesOf, summonerOf } from '../game/heroes/state';
import { heroesChanged } from '../game/heroes/strength';
import type { Player } from '../game/Player';
import { part } from '../game/part';
import { setDeed } from '../game/tasks/deeds';

// --- rewards ---

command('AddRewards', (player, extra) => ({ clientReward: give(player, extra.amounts('rewards'), true) }));

/** Commands that give a number of one kind of thing. */
const gifts = {
  addItem: EntityType.EEntityTypeItem,
  addExp: EntityType.EEntityTypeExp,
  addHeroNew: EntityType.EEntityTypeHero,
  addHeroEquip: EntityType.EEntityTypeEquip,
  addHeroArtifact: EntityType.EEntityTypeHeroArtifact,
  AddHeroDerma: EntityType.EEntityTypeDerma,
};
const amount = (type: EntityType, code: number, num: number) =>
  new Extra({ one: [[type, code, num]] }).amounts('one');

for (const [name, type] of Object.entries(gifts)) {
  command(name, (player, extra) => ({
    clientReward: give(player, amount(type, extra.num('code'), extra.num('num', 1)), true),
  }));
}
command('addHero', (player, extra) => ({
  clientReward: give(player, amount(EntityType.EEntityTypeHero, extra.num('id'), 1), true),
}));
command('addMoney', (player, extra) => {
  give(player, amount(EntityType.EEntityTypeMoney, extra.num('code'), extra.num('num', 1)));
  tellMoney(player);
  return { playerMoney: moneyOf(player) };
});
command('EquipCostsTest', (player, extra) => ({
  clientCost: take(player, amount(extra.num('type'), extra.num('code'), extra.num('num', 1))),
}));

// --- levels ---

command('ModifyPlayerLevel', (player, extra) => {
  const level = extra.num('level');
  demand(PlayerLevelUpgradeLO.get(level));
  player.role.level = level;
  setDeed(player, TaskDeed.LevelUpTeam, level);
});

/** Can only raise the level, as experience can't be taken. */
command('SetVipLevel', (player, extra) => {
  const has = countOf(player, EntityType.EEntityTypeExp, Experience.EExpTypeVip);
  const missing = (VipUpgradeLO.get(extra.num('level'))?.exp ?? 0) - has;
  return {
    clientReward: give(player, amount(EntityType.EEntityTypeExp, Experience.EExpTypeVip, missing)),
  };
});

// --- heroes ---

/** Raises the summoner, too, whose level heroes can't surpass. */
command('UpHeroMax', (player) => {
  const level = heroTopLevel();
  const section = Math.max(...SummonerUpSectionLO.store.getKeys());
  Object.assign(summonerOf(player), { section, level: summonerSectionCap(section) });
  for (const hero of heroesOf(player).heroes) {
    Object.assign(hero, { level, section: heroSectionByLevel(level) });
  }
  heroesChanged(player);
});

/** Removes all heroes outside the team. Their equipment is kept. */
command('ClearHeroBag', (player) => {
  const state = heroesOf(player);
  const leaving = state.heroes.filter(({ pos }) => !pos).map(({ uuid }) => uuid);
  const isLeft = ({ heroUuid = '' }) => leaving.includes(heroUuid);
  for (const { uuid } of toys.listOf(player).filter(isLeft)) toys.putDown(player, uuid);
  for (const { uuid } of artifacts.listOf(player).filter(isLeft)) artifacts.putDown(player, uuid);
  for (const uuid of leaving) if (runesOf(player, uuid).length) putDownRunes(player, uuid, 0);
  state.heroes = state.heroes.filter(({ uuid }) => !leaving.includes(uuid));
});

/** Attributes that testers have added to heroes, by hero uuid. */
const trials = part('Test', () => ({ attrs: {} as Record<string, Record<number, number>> }));
addToHeroes((owner, { uuid }) =>
  Object.entries(trials(owner).attrs[uuid] ?? {}).map(([type, value]) => [Number(type), value] as const),
);
command('AddAttr', (player, extra) => {
  const hero = heroesOf(player).heroes.find(({ pos }) => pos > 0 && pos === extra.num('pos'));
  demand(hero);
  const { attrs } = trials(player);
  const total = { ...attrs[hero.uuid] };
  for (const pair of extra.list('attrs')) {
    const [type, value] = [pair.num('0'), pair.num('1')];
    total[type] = (total[type] ?? 0) + value;
  }
  attrs[hero.uuid] = total;
  heroesChanged(player, [hero.uuid]);
  return { attrs: total };
});

// --- progress ---

command('changeHangUpSectionId', (player, extra) =>
  jumpTo(player, extra.num('sectionId'), extra.num('round', 1)),
);
command('HangUpSkipLayer', (player, extra) =>
  jumpTo(player, extra.num('layer'), extra.num('battleTimes', 1)),
);

command('doneTaskItem', (player, extra) => {
  const code = extra.num('taskCode');
  const task = TaskLO.get(code) ?? SecondAchievementTaskLO.get(code);
  demand(task);
  setDeed(player, task.subType, task.target?.[0] ?? 1);
});

command('serverCrossDay', ({ world }) => {
  world.skipDay();
  return { retExtra: String(world.now) };
});

// --- battles ---

const { EBattleSideAttack: Attack, EBattleSideDefence: Defence } = BattleSide;
function fight(player: Player, ...teams: Parameters<typeof newBattle>[2]): void {
  demand(teams.every(({ entities }) => entities.length));
  showBattle(player, newBattle(player.world, BattleType.EBattleTypeTest, teams));
}

command('BattleTest', (player, extra) =>
  fight(
    player,
    trialTeam(player, Attack, extra.num('attackId'), extra.list('attacks')),
    trialTeam(player, Defence, extra.num('defenceId'), extra.list('defence')),
  ),
);
command('riskTestBattle', (player, extra) =>
  fight(
    player,
    creepTeam(player, Attack, extra.num('leftId')),
    creepTeam(player, Defence, extra.num('rightId')),
  ),
);

// --- the protocol ---

/** Finds the ids of a request in the protocol by its name. */
command('getPackageAndOperId', (_player, extra) => {
  const module = extra.text('module').toLowerCase();
  const id1 = Object.entries(ProtocolId).find(([name]) => name.toLowerCase() === module)?.[1];
  for (let id2 = 1; ; id2++) {
    const message = Protocol.find(Number(id1), id2);
    demand(message);
    if (message.name === extra.text('cmd')) return { retExtra: JSON.stringify({ id1, id2 }) };
  }
});

/** Each request runs the command of its name. It is refused if there is none. */
const byName = Object.fromEntries(
  Protocol.of(TestProto)
    .messages.filter(({ name }) => `${name}_Test_C2S` in TestProto)
    .map(({ name }): [string, AnyHandler] => [
      name,
      (player, request) => runCommand(player as Player, name, new Extra(request)),
    ]),
);

export default handlers(TestProto, {
  ...byName,
  MakeTestOper: (player, { cmd, extra }) => runCommand(player, cmd, Extra.read(extra)),
});

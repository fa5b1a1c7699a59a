import { beforeEach, describe, expect, it } from 'vitest';
import type { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import type { HeroModule } from '#module/hero/HeroModule';
import type { SummonerModule } from '#module/summoner/SummonerModule';
import type { Clock } from '#runtime/Clock';
import { testCommands } from '#server/game/dev/commands';
import { give } from '#server/game/entities';
import { heroesOf, summonerOf } from '#server/game/heroes/state';
import { GAME, GameHost, TIMEOUT } from './GameHost';
import { once, repeatUntil, retryAfterFault } from './once';
import type { Player } from './Player';

/** Members of the page's test handle that this file uses. */
interface Stores {
  UIMgr: typeof UIMgr;
  BagModule: typeof BagModule;
  HeroModule: typeof HeroModule;
  SummonerModule: typeof SummonerModule;
  WalletModule: typeof WalletModule;
  EntityDataLoader: typeof EntityDataLoader;
  oper(cmd: string, extra: string): Promise<void>;
  clock: Clock;
  pace: number;
  texts(): { text: string }[];
  /** Numbers that have flown up from a button. */
  flown: Set<string>;
}
declare const game: Stores;

const [MONEY, GOLD, EXP, ITEM] = [1, 2, 2, 3];
const [HONEY, HORN, FEATHER] = [30000001, 30000002, 30000131];

testCommands.isOpen = true;
const host = new GameHost();
let player: Player;

/** Levels of the summoner and the first hero, and the materials that raise them, as the client's stores hold them. */
const state = () =>
  player.run(() => {
    const { level, sectionLevel } = game.SummonerModule.Ins.info ?? {};
    const [hero] = game.HeroModule.Ins.teamHeroes;
    const { config } = game.EntityDataLoader.Ins.getDataLoaderByTypeCode(4, hero.code) as never as {
      config: { chipRewards: string };
    };
    const [[, chip]] = JSON.parse(config.chipRewards);
    const countOf = (code: number) => game.BagModule.Ins.getItemNumByID(code);
    return {
      summoner: [level, sectionLevel],
      hero: [hero.level, hero.sectionLevel, hero.starLevel],
      fightCap: Number(hero.fightCap),
      honey: countOf(30000001),
      horns: countOf(30000002),
      feathers: countOf(30000131),
      chip,
      chips: countOf(chip),
      gold: game.WalletModule.Ins.getCurrency(2),
    };
  });

const isOpen = (name: string) => player.run((view) => game.UIMgr.Ins.isOpen(view), name);

/** Taps a node, and waits for the screen that it opens. */
const tapToOpen = (path: string, name: string) =>
  once(
    () => player.tap(path),
    () => isOpen(name),
  );

/** Taps the button on a card of the team: 0 is the summoner's. */
const tapCard = (place: number) => player.tap(`heroMainView/upLevelBtn[${place + 1}]`);

/** Taps the button on a card until the level is reached. */
const raise = (place: number, who: 'summoner' | 'hero', level: number) =>
  repeatUntil(
    () => tapCard(place),
    async () => (await state())[who][0],
    level,
  );

/** Advances a card's figure to the next section, and closes the screen that celebrates it. */
async function advance(place: number, success: string): Promise<void> {
  await tapCard(place);
  await tapToOpen('heroUpSectionView/upSectionButton', success);
  await player.dismiss(success, 360, 1112);
}

/** Opens the team's screen as a new player who has plenty of materials. */
async function joinWithMaterials(): Promise<void> {
  player = await host.join();
  const { chip } = await state();
  const items = [HONEY, HORN, FEATHER, chip].map((code) => [ITEM, code, 5000]);
  // Stars are only unlocked at a higher level of the player.
  const wealth = [...items, [MONEY, GOLD, 500_000], [EXP, 1, 1000]];
  await player.run((rewards) => {
    const extra = JSON.stringify({ rewards: JSON.stringify(rewards) });
    return game.oper('AddRewards', extra);
  }, wealth);
  await player.takeReward();
  await expect.poll(() => isOpen('PlayerLevelUpPanel')).toBe(true);
  await player.dismiss('PlayerLevelUpPanel', 360, 1112);
  await expect.poll(async () => (await state()).gold).toBe(510_000);
  await player.run(() => game.UIMgr.Ins.open('HeroMainView', 1));
}

describe('raising heroes', () => {
  beforeEach(joinWithMaterials);

  it('summoner and heroes gain levels, sections and stars, which cost materials and outlast a reload', async () => {
    const before = await state();
    await raise(0, 'summoner', 10);
    await advance(0, 'SummonerUpSectionSuccessView');
    await raise(1, 'hero', 10);
    await player.savePicture('heroes-raised');
    await advance(1, 'HeroUpSectionSuccessView');
    expect(await state()).toMatchObject({ summoner: [10, 1], hero: [10, 1, before.hero[2]] });

    await player.run(() => {
      const [hero] = game.HeroModule.Ins.teamHeroes;
      game.UIMgr.Ins.open('HeroQuickTrainView', 0, { hero, subViewType: 2 });
    });
    const promised = Number((await player.find('heroTrainPanel/attrNextValue')).text);
    await player.savePicture('heroes-star-price');
    await tapToOpen('heroTrainPanel/upStarBtn', 'HeroUpStarSuccessView');
    const attack = await player.run(() => Number(game.HeroModule.Ins.teamHeroes[0].attr.getValue(1)) / 100);
    expect(Math.abs(attack - promised)).toBeLessThanOrEqual(1);
    await player.page.waitForTimeout(1500);
    await player.savePicture('heroes-star');
    await player.dismiss('HeroUpStarSuccessView', 360, 1112);

    const after = await state();
    expect(after.hero).toEqual([10, 1, before.hero[2] + 1]);
    expect(after.fightCap).toBeGreaterThan(before.fightCap * 1.5);
    for (const thing of ['honey', 'horns', 'feathers', 'chips', 'gold'] as const) {
      expect(after[thing], thing).toBeLessThan(before[thing]);
    }
    // After a reload, all data come from the server.
    await player.page.reload();
    await player.page.waitForSelector('html[data-ready]', { state: 'attached' });
    await player.find(GAME, TIMEOUT);
    // Meanwhile the adventure may have earned gold and honey.
    const again = await state();
    expect(again).toEqual({ ...after, gold: again.gold, honey: again.honey });
  });

  it('a lost or refused request costs nothing, and the next tap works', async () => {
    await raise(0, 'summoner', 10);
    const before = await state();
    await player.run(() => {
      const [hero] = game.HeroModule.Ins.teamHeroes;
      game.UIMgr.Ins.open('HeroQuickTrainView', 0, { hero, subViewType: 0 });
    });
    await player.find('heroTrainPanel/upLevelBtn');
    for (const fault of ['drop', 'refuse'] as const) {
      const [level] = (await state()).hero;
      await retryAfterFault(
        host,
        player,
        fault,
        () => player.tap('heroTrainPanel/upLevelBtn'),
        async () => (await state()).hero[0] > level,
      );
    }
    expect((await state()).honey).toBeLessThan(before.honey);
  });
});

it('the numbers that fly up from the button are the attributes that the hero has gained', async () => {
  player = await host.join((newcomer) => {
    Object.assign(summonerOf(newcomer), { level: 100, section: 9 });
    for (const hero of heroesOf(newcomer).heroes) Object.assign(hero, { level: 83, section: 8 });
    give(newcomer, [[ITEM, HONEY, 100_000]]);
  });
  const attributes = () =>
    player.run(() => {
      const [hero] = game.HeroModule.Ins.teamHeroes;
      return [hero.level, ...[1, 2, 3].map((type) => Math.floor(Number(hero.attr.getValue(type)) / 100))];
    });
  const [, ...before] = await attributes();
  await player.run(() => {
    const [hero] = game.HeroModule.Ins.teamHeroes;
    game.UIMgr.Ins.open('HeroQuickTrainView', 0, { hero, subViewType: 0 });
  });
  // The numbers soon vanish: looks at each frame, and stops the time once all have shown.
  await player.run(() => {
    game.flown = new Set();
    game.clock.onFrame(() => {
      for (const { text } of game.texts()) if (/^(攻击|生命|防御) \+\d/.test(text)) game.flown.add(text);
      if (game.flown.size === 3) game.pace = 0;
    });
  });
  await player.tap('heroTrainPanel/upLevelBtn');
  const flown = () => player.run(() => [...game.flown].sort());
  await expect.poll(flown, { timeout: TIMEOUT }).toHaveLength(3);
  const [, ...after] = await attributes();
  const names = ['攻击', '生命', '防御'];
  expect(await flown()).toEqual(names.map((name, i) => `${name} +${after[i] - before[i]}`).sort());
  await player.savePicture('heroes-gains');
});

const rich = new GameHost({ rich: true });
it('a skill of the summoner can be dragged to another place', async () => {
  player = await rich.join();
  await tapToOpen('mainView/menu1701', 'HeroMainView');
  await tapToOpen('heroMainView/itemBg', 'SummonerMainPanel');
  await tapToOpen('summonerMainPanel/skillSetBtn', 'SummonerBattleSkillSetPanel');
  const skills = () => player.run(() => [...game.SummonerModule.Ins.battleSkillMap.values()]);
  const before = await skills();
  const [first, second, ...others] = before;
  await player.drag('summonerBattleSkillSetPanel/battleSkill1', 140, 10);
  await expect.poll(skills, { timeout: TIMEOUT }).toEqual([second, first, ...others]);
  // The drag doesn't count as a tap, which would open the skill's details.
  expect(await isOpen('SkillDetailPanel')).toBe(false);
  await player.savePicture('heroes-skills');
  await player.tap('summonerBattleSkillSetPanel/btn_use');
  await expect.poll(skills).toHaveLength(3);
});

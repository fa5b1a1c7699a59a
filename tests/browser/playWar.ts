import { afterAll, beforeAll, expect, it } from 'vitest';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import { WarPhase } from '#proxy/proto/GuildProto';
import { adventureOf } from '#server/game/adventure/state';
import { enter, guildOf, guildsOf, newMember } from '#server/game/guild/state';
import { battleOf, resultOn } from '#server/game/guildWar/fights';
import { beginWarAt, leagueOf, warState } from '#server/game/guildWar/league';
import { phaseOf, warPace } from '#server/game/guildWar/times';
import type { Player as ServerPlayer } from '#server/game/Player';
import { GAME, GameHost, PATIENCE } from './GameHost';
import { once } from './once';
import type { Player } from './Player';

declare const game: {
  UIMgr: {
    Ins: {
      isOpen(name: string): boolean;
      getView(name: string): { getNode(name: string): { opacity: number } | undefined } | undefined;
    };
  };
  GuildWarModule: {
    Ins: {
      isAtWar: boolean;
      ask(): void;
      curRoundPhaseTiemInfo?: { roundNum: number };
      getCurPhaseInfo(): { status: number };
    };
  };
};

/** Seconds: shorter ones leave a busy machine no time to enrol. */
const PHASE = 30;
/** Milliseconds for its six phases. */
const ROUND = 6000 * PHASE;
const OUTCOMES = {
  won: BattleOutcome.EBattleResultWin,
  lost: BattleOutcome.EBattleResultLose,
  drawn: BattleOutcome.EBattleResultDraw,
};
const WAR = 'guild_war_main_view_2';
const RESULT = 'guild_war_result_view';

let host: GameHost;

/** He belongs to a guild that fights. */
const isMember = (newcomer: ServerPlayer) => {
  Object.assign(adventureOf(newcomer), { section: 131, record: 130, claimed: 130 });
  enter(newcomer, guildsOf(newcomer)[1], newMember(newcomer.id, newcomer.world.now));
};

const reaches = (player: Player, round: number, phase: WarPhase) =>
  player.page.waitForFunction(
    ([wantedRound, wantedPhase]) => {
      const store = game.GuildWarModule.Ins;
      const isRound = store.curRoundPhaseTiemInfo?.roundNum === wantedRound;
      return isRound && store.getCurPhaseInfo().status >= wantedPhase;
    },
    [round, phase] as const,
    { timeout: ROUND + PATIENCE },
  );

/** Lets the time until a phase be over at once, for the server and for the player. */
async function skipTo(player: Player, round: number, phase: WarPhase): Promise<void> {
  const { world } = host.served;
  const left = phaseOf(leagueOf(world).times.rounds[round - 1], phase).startDt - world.now;
  if (left > 0) {
    const war = warState(world);
    war.shift -= left;
    war.start -= left;
    await player.run(() => game.GuildWarModule.Ins.ask());
  }
  await reaches(player, round, phase);
}

async function goToHall(player: Player): Promise<void> {
  await player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('LoginView'));
  await player.tap('hangupView/Guild', PATIENCE);
  await player.find('guildMainView/build_ghz', PATIENCE);
}

async function goToWar(player: Player): Promise<void> {
  await player.page.waitForFunction(() => game.GuildWarModule.Ins.isAtWar, undefined, { timeout: PATIENCE });
  await player.tap('guildMainView/build_ghz', PATIENCE);
  await player.find(`${WAR}/format_btn`, PATIENCE);
}

async function enrol(player: Player, round: number): Promise<void> {
  await reaches(player, round, WarPhase.Adjust);
  const isEnrolled = async () => (await player.texts()).some(({ text }) => text === '已报名');
  await once(() => player.tap(`${WAR}/apply_btn`, PATIENCE), isEnrolled);
}

/** Whose cup shines on each road. */
const cups = (player: Player) =>
  player.run((outcomes) => {
    const screen = game.UIMgr.Ins.getView('GuildWarMain2View');
    const shines = (side: string, route: number) =>
      (screen?.getNode(`score_icon_${side}_0${route}_eff`)?.opacity ?? 0) > 0;
    return [1, 2, 3].map((route) => {
      if (shines('l', route)) return outcomes.won;
      return shines('r', route) ? outcomes.lost : outcomes.drawn;
    });
  }, OUTCOMES);

/** How the server has it. */
function truth(round: number): BattleOutcome[] {
  const { world } = host.served;
  const league = leagueOf(world);
  const guildId = guildOf(host.served)?.id ?? 0;
  const battle = battleOf(league, league.times.rounds[round - 1], guildId);
  return battle?.roads.map((road) => resultOn(battle, road, guildId)) ?? [];
}

/** The result comes by itself, once, and the cups stay until the next round. */
async function endsAsItDid(player: Player, round: number): Promise<void> {
  await reaches(player, round, WarPhase.Account);
  const count = (outcome: BattleOutcome) => String(truth(round).filter((each) => each === outcome).length);
  const score = [count(BattleOutcome.EBattleResultWin), count(BattleOutcome.EBattleResultLose)];
  const shown = async (side: string) => (await player.find(`${RESULT}/score_lb_${side}`, PATIENCE)).text;
  expect([await shown('l'), await shown('r')]).toEqual(score);
  await player.keep(`war-result-${round}`);
  await player.tapAt(360, 1240);
  await expect.poll(() => cups(player), { timeout: PATIENCE }).toEqual(truth(round));
}

/** Coming late, after a lost line, and after a sleep: whoever stops earlier has played the first of these. */
const rounds: ((anna: Player) => Promise<void>)[] = [
  async (anna) => {
    await goToHall(anna);
    beginWarAt(host.served.world, 1, WarPhase.GuildMatch);
    await anna.run(() => game.GuildWarModule.Ins.ask());
    await goToWar(anna);
    await skipTo(anna, 1, WarPhase.Adjust);
    await enrol(anna, 1);
    await skipTo(anna, 1, WarPhase.Battle);
    await anna.reload();
    await anna.find(GAME, PATIENCE);
    await goToHall(anna);
    await goToWar(anna);
    await skipTo(anna, 1, WarPhase.Account);
    await endsAsItDid(anna, 1);
  },
  async (anna) => {
    await enrol(anna, 2);
    await reaches(anna, 2, WarPhase.LockTeam);
    host.served.connection.close();
    await endsAsItDid(anna, 2);
  },
  async (anna) => {
    await enrol(anna, 3);
    const devtools = await anna.page.context().newCDPSession(anna.page);
    await devtools.send('Page.setWebLifecycleState', { state: 'frozen' });
    await new Promise((resolve) => setTimeout(resolve, 3.5 * PHASE * 1000));
    await devtools.send('Page.setWebLifecycleState', { state: 'active' });
    await endsAsItDid(anna, 3);
  },
];

/** Plays the first rounds of a war, and compares what the screen shows with the server's own record. */
export function playWar(count = rounds.length): void {
  beforeAll(async () => {
    warPace.phase = PHASE;
    host = await GameHost.start();
  });
  afterAll(async () => {
    warPace.phase = undefined;
    await host.close();
  });

  it(`shows ${count} rounds of a guild war as they were`, { timeout: 900_000 }, async () => {
    const anna = await host.join(isMember);
    for (const play of rounds.slice(0, count)) await play(anna);
  });
}

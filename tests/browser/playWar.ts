import { expect, it } from 'vitest';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import { WarPhase } from '#proxy/proto/GuildProto';
import { adventureOf } from '#server/game/adventure/state';
import { enter, guildOf, guildsOf, newMember } from '#server/game/guild/state';
import { battleOf, resultOn } from '#server/game/guildWar/fights';
import { beginWarAt, leagueOf, warState } from '#server/game/guildWar/league';
import { phaseOf, warPace } from '#server/game/guildWar/times';
import type { Player as ServerPlayer } from '#server/game/Player';
import { agree } from './agree';
import { GAME, GameHost, TIMEOUT } from './GameHost';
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

/** Seconds of a phase. In a shorter one, a busy machine couldn't enrol in time. */
const PHASE_SECONDS = 30;
/** Milliseconds of a round, which has six phases. */
const ROUND_TIME = 6 * 1000 * PHASE_SECONDS;
const OUTCOMES = {
  won: BattleOutcome.EBattleResultWin,
  lost: BattleOutcome.EBattleResultLose,
  drawn: BattleOutcome.EBattleResultDraw,
};
const WAR = 'guild_war_main_view_2';
const RESULT = 'guild_war_result_view';

let host: GameHost;

/** For `host.join`: makes the new player a member of a guild that takes part in the war. */
const asMember = (newcomer: ServerPlayer) => {
  Object.assign(adventureOf(newcomer), { section: 131, record: 130, claimed: 130 });
  enter(newcomer, guildsOf(newcomer)[1], newMember(newcomer.id, newcomer.world.now));
};

/** Waits until the client shows a phase of a round. */
const waitForPhase = (player: Player, round: number, phase: WarPhase) =>
  player.page.waitForFunction(
    ([wantedRound, wantedPhase]) => {
      const store = game.GuildWarModule.Ins;
      const isRound = store.curRoundPhaseTiemInfo?.roundNum === wantedRound;
      return isRound && store.getCurPhaseInfo().status >= wantedPhase;
    },
    [round, phase] as const,
    { timeout: ROUND_TIME + TIMEOUT },
  );

/** Skips the time until a phase, for server and client. */
async function skipTo(player: Player, round: number, phase: WarPhase): Promise<void> {
  const { world } = host.serverPlayer;
  const left = phaseOf(leagueOf(world).times.rounds[round - 1], phase).startDt - world.now;
  if (left > 0) {
    const war = warState(world);
    war.shift -= left;
    war.start -= left;
    await player.run(() => game.GuildWarModule.Ins.ask());
  }
  await waitForPhase(player, round, phase);
}

async function goToHall(player: Player): Promise<void> {
  await player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('LoginView'));
  await player.tap('hangupView/Guild', TIMEOUT);
  await player.find('guildMainView/build_ghz', TIMEOUT);
}

async function goToWar(player: Player): Promise<void> {
  await player.page.waitForFunction(() => game.GuildWarModule.Ins.isAtWar, undefined, { timeout: TIMEOUT });
  await player.tap('guildMainView/build_ghz', TIMEOUT);
  await player.find(`${WAR}/format_btn`, TIMEOUT);
}

async function enrol(player: Player, round: number): Promise<void> {
  await waitForPhase(player, round, WarPhase.Adjust);
  const isEnrolled = async () => (await player.texts()).some(({ text }) => text === '已报名');
  await once(() => player.tap(`${WAR}/apply_btn`, TIMEOUT), isEnrolled);
}

/** The outcomes on the three roads, by the cups that the screen shows. */
const shownOutcomes = (player: Player) =>
  player.run((outcomes) => {
    const screen = game.UIMgr.Ins.getView('GuildWarMain2View');
    const shines = (side: string, route: number) =>
      (screen?.getNode(`score_icon_${side}_0${route}_eff`)?.opacity ?? 0) > 0;
    return [1, 2, 3].map((route) => {
      if (shines('l', route)) return outcomes.won;
      return shines('r', route) ? outcomes.lost : outcomes.drawn;
    });
  }, OUTCOMES);

/** The outcomes on the three roads, as the server has recorded them. */
function serverOutcomes(round: number): BattleOutcome[] {
  const { world } = host.serverPlayer;
  const league = leagueOf(world);
  const guildId = guildOf(host.serverPlayer)?.id ?? 0;
  const battle = battleOf(league, league.times.rounds[round - 1], guildId);
  return battle?.roads.map((road) => resultOn(battle, road, guildId)) ?? [];
}

/** Checks the result, which opens by itself, and the cups, which show until the next round. */
async function checkResult(player: Player, round: number): Promise<void> {
  await waitForPhase(player, round, WarPhase.Account);
  const count = (outcome: BattleOutcome) =>
    String(serverOutcomes(round).filter((each) => each === outcome).length);
  const score = [count(BattleOutcome.EBattleResultWin), count(BattleOutcome.EBattleResultLose)];
  const shown = async (side: string) => (await player.find(`${RESULT}/score_lb_${side}`, TIMEOUT)).text;
  expect([await shown('l'), await shown('r')]).toEqual(score);
  await player.savePicture(`war-result-${round}`);
  await player.dismiss('GuildWarResultView');
  await agree(
    () => shownOutcomes(player),
    () => serverOutcomes(round),
  );
}

/** The rounds of the test: with a reload, with a lost connection, and with a sleeping device. */
const rounds: ((anna: Player) => Promise<void>)[] = [
  async (anna) => {
    await goToHall(anna);
    beginWarAt(host.serverPlayer.world, 1, WarPhase.GuildMatch);
    await anna.run(() => game.GuildWarModule.Ins.ask());
    await goToWar(anna);
    await skipTo(anna, 1, WarPhase.Adjust);
    await enrol(anna, 1);
    await skipTo(anna, 1, WarPhase.Battle);
    await anna.reload();
    await anna.find(GAME, TIMEOUT);
    await goToHall(anna);
    await goToWar(anna);
    await skipTo(anna, 1, WarPhase.Account);
    await checkResult(anna, 1);
  },
  async (anna) => {
    await enrol(anna, 2);
    await waitForPhase(anna, 2, WarPhase.LockTeam);
    host.serverPlayer.connection.close();
    await checkResult(anna, 2);
  },
  async (anna) => {
    await enrol(anna, 3);
    const devtools = await anna.page.context().newCDPSession(anna.page);
    await devtools.send('Page.setWebLifecycleState', { state: 'frozen' });
    await new Promise((resolve) => setTimeout(resolve, 3.5 * PHASE_SECONDS * 1000));
    await devtools.send('Page.setWebLifecycleState', { state: 'active' });
    await checkResult(anna, 3);
  },
];

/** Tests the first `count` rounds of a guild war: the screen must show the outcomes that the server has recorded. */
export function playWar(count = rounds.length): void {
  warPace.phase = PHASE_SECONDS;
  host = new GameHost();

  it(`shows the right outcomes of ${count} rounds of a guild war`, { timeout: 900_000 }, async () => {
    const anna = await host.join(asMember);
    for (const play of rounds.slice(0, count)) await play(anna);
  });
}

import { afterAll, beforeAll, expect, it } from 'vitest';
import { EBattleResult_Battle_Enum as Outcome } from '#proxy/proto/BattleProto';
import { GuildWarStatus_Guild_Enum as Phase } from '#proxy/proto/GuildProto';
import { own as adventureOf } from '#server/game/adventure/state';
import { enter, guildOf, guildsOf, newMember } from '#server/game/guild/state';
import { battleOf, resultOn } from '#server/game/guildWar/fights';
import { beginWarAt, leagueOf } from '#server/game/guildWar/league';
import { warPace } from '#server/game/guildWar/times';
import type { Player as ServerPlayer } from '#server/game/Player';
import { GAME, GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';

declare const game: {
  GuildWarModule: {
    Ins: {
      isAtWar: boolean;
      curRoundPhaseTiemInfo?: { roundNum: number };
      getCurPhaseInfo(): { status: number };
    };
  };
};

/** Seconds: shorter ones leave a busy machine no time for a tap. */
const PHASE = 12;
const ROUTES = [1, 2, 3] as const;
const WAR = 'guild_war_main_view_2';

let host: GameHost;
beforeAll(async () => {
  warPace.phase = PHASE;
  host = await GameHost.start();
});
afterAll(async () => {
  warPace.phase = undefined;
  await host.close();
});

/** He belongs to a guild that fights. */
const isMember = (newcomer: ServerPlayer) => {
  Object.assign(adventureOf(newcomer), { section: 131, record: 130, claimed: 130 });
  enter(newcomer, guildsOf(newcomer)[1], newMember(newcomer.id, newcomer.world.now));
};

const reaches = (player: Player, round: number, phase: Phase) =>
  player.page.waitForFunction(
    ([wantedRound, wantedPhase]) => {
      const store = game.GuildWarModule.Ins;
      const isRound = store.curRoundPhaseTiemInfo?.roundNum === wantedRound;
      return isRound && store.getCurPhaseInfo().status >= wantedPhase;
    },
    [round, phase] as const,
    { timeout: PATIENCE },
  );

async function goToWar(player: Player): Promise<void> {
  await player.tap('hangupView/Guild', PATIENCE);
  await player.find('guildMainView/build_ghz', PATIENCE);
  await player.page.waitForFunction(() => game.GuildWarModule.Ins.isAtWar, undefined, { timeout: PATIENCE });
  await player.tap('guildMainView/build_ghz', PATIENCE);
  await player.find(`${WAR}/format_btn`, PATIENCE);
}

async function enrol(player: Player, round: number): Promise<void> {
  await reaches(player, round, Phase.Adjust);
  await player.tap(`${WAR}/apply_btn`, PATIENCE);
  await player.read('已报名', PATIENCE);
}

/** Whose cup shines on each road. */
const cups = (player: Player) =>
  Promise.all(
    ROUTES.map(async (route) => {
      const shines = async (side: string) =>
        (await player.see(`${WAR}/score_icon_${side}_0${route}_eff`))?.shown ?? false;
      if (await shines('l')) return Outcome.EBattleResultWin;
      return (await shines('r')) ? Outcome.EBattleResultLose : Outcome.EBattleResultDraw;
    }),
  );

/** How the server has it. */
function truth(round: number): Outcome[] {
  const { world } = host.served;
  const league = leagueOf(world);
  const guildId = guildOf(host.served)?.id ?? 0;
  const battle = battleOf(league, league.times.rounds[round - 1], guildId);
  return battle?.roads.map((road) => resultOn(battle, road, guildId)) ?? [];
}

async function endsAsItDid(player: Player, round: number): Promise<void> {
  await reaches(player, round, Phase.Account);
  await expect.poll(() => cups(player), { timeout: PATIENCE }).toEqual(truth(round));
}

it('shows three rounds as they were: coming late, after a lost line, and after a sleep', async () => {
  const anna = await host.join(isMember);
  const { world } = host.served;
  beginWarAt(world, 1, Phase.GuildMatch);
  await goToWar(anna);
  await enrol(anna, 1);
  await reaches(anna, 1, Phase.Battle);
  await anna.reload();
  await anna.find(GAME, PATIENCE);
  await goToWar(anna);
  await endsAsItDid(anna, 1);
  await anna.keep('war-late');

  await enrol(anna, 2);
  await reaches(anna, 2, Phase.LockTeam);
  host.served.connection.close();
  await endsAsItDid(anna, 2);

  await enrol(anna, 3);
  const devtools = await anna.page.context().newCDPSession(anna.page);
  await devtools.send('Page.setWebLifecycleState', { state: 'frozen' });
  await new Promise((resolve) => setTimeout(resolve, 3.5 * PHASE * 1000));
  await devtools.send('Page.setWebLifecycleState', { state: 'active' });
  await endsAsItDid(anna, 3);
}, 480_000);

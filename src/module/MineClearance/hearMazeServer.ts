import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { AbyssMazeHeroProxy } from '#proxy/proxy/AbyssMazeHeroProxy';
import { AbyssMazeProxy } from '#proxy/proxy/AbyssMazeProxy';
import type { MazeRun, MineClearanceModule } from './MineClearanceModule';
import { MineClearanceModuleEventType as News } from './MineClearanceModuleEventType';

/** Passes the server's messages about the maze to its store. */
export function hearMazeServer(store: MineClearanceModule): void {
  const maze = AbyssMazeProxy.Ins;
  const takeAll = (run: MazeRun) =>
    store.take(run, () => {
      store.dispatchEvent(News.NextLevel);
      store.dispatchEvent(News.updateHeroList);
    });

  maze.listen('GetAbyssMazeInfoR', (_, [run]) => {
    const wasUnderWay = store.isUnderWay;
    takeAll(run);
    // The reply to the start of the run was lost.
    if (!wasUnderWay && store.isUnderWay) store.dispatchEvent(News.enterSuccsee);
  });
  maze.listen('NextLevelR', (_, [run]) => takeAll(run));
  maze.listen('StartGameR', (_, [run]) => store.take(run, () => store.dispatchEvent(News.enterSuccsee)));
  maze.listen('ChallengeR', (_, [run]) =>
    store.take(run, () => {
      store.dispatchEvent(News.updateMapNum);
      store.dispatchEvent(News.updateHeroList);
    }),
  );

  maze.listen('KnockFloorR', (_, [run]) => {
    const { index, mazeBloodPos } = run;
    const wasFound = store.bossCell > 0;
    store.mazeBloodPos = mazeBloodPos;
    store.take(run, () => {
      store.dispatchEvent(News.KnockFloor, [index]);
      store.dispatchEvent(News.updateMapNum);
      if (mazeBloodPos) store.dispatchEvent(News.updateHeroList);
      if (!wasFound && store.bossCell) store.dispatchEvent(News.bossFind);
    });
  });

  maze.listen('GetRewardR', (_, [run]) => {
    const { index, clientReward } = run;
    store.take(run, () => store.dispatchEvent(News.getReward, [clientReward, index]));
    EntityDataParser.Ins.handleClientRewardAndCost(clientReward);
  });

  const team = AbyssMazeHeroProxy.Ins;
  for (const news of [
    'GetAbyssMazeHeroInfoR',
    'PutHeroOnR',
    'PutHeroDownR',
    'ClearHeroListR',
    'ChangeFormationR',
    'ResurrectionR',
    'AbyssMazeHeroListP',
  ] as const) {
    team.listen(news, (_, [{ heroList }]) => store.takeHeroes(heroList));
  }
  team.listen('ResurrectionR', (_, [{ clientCost }]) => {
    EntityDataParser.Ins.handleClientRewardAndCost(undefined, clientCost);
  });
}

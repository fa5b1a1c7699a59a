import { engine } from '#engine/Engine';
import { benchTables } from '../tables';
import { benchWire } from '../wire';
import { benchCells } from './cells';
import { benchFight } from './fight';
import { benchHome } from './home';
import { benchIdleScene, benchMovingScene } from './scenes';
import { benchWar } from './war';

try {
  await engine.start(document.getElementById('ours') as HTMLElement);
  // Only the measurements draw frames.
  const { clock } = await import('#runtime/Clock');
  clock.pauseFrames(true);
  const scenes = [await benchMovingScene(), await benchIdleScene(), await benchCells(), await benchHome()];
  const results = [...scenes, ...(await benchFight()), await benchWar(), ...benchWire(), ...benchTables()];
  Object.assign(globalThis, { results });
} catch (error) {
  Object.assign(globalThis, { results: String((error as Error).stack) });
}

import { openStage } from '#core/stage/openStage';

await openStage(document.getElementById('game') as HTMLElement);

import { openStage } from '#core/stage/openStage';
import { offerTestHandle } from '#core/stage/testHandle';
import { Main } from './Main';

await openStage(document.getElementById('game') as HTMLElement);
Main.Ins.open();
offerTestHandle({ Main });
document.documentElement.dataset.ready = 'yes';

import '#runtime/olderBrowsers';
import { openStage } from '#core/stage/openStage';
import { offerTestHandle } from '#core/stage/testHandle';
import { LoginMgr } from '#module/login/LoginMgr';
import { Main } from './Main';

await openStage(document.getElementById('game') as HTMLElement);
const isScene = import.meta.env.DEV && (await import('./dev/followAddress')).followAddress();
if (!isScene) Main.Ins.open();
offerTestHandle({ Main, LoginMgr });
document.documentElement.dataset.ready = 'yes';

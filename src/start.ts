import { openStage } from '#core/stage/openStage';
import { offerTestHandle } from '#core/stage/testHandle';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { WalletModule } from '#framework/service/WalletModule';
import { BagModule } from '#module/bag/BagModule';
import { CommonModule } from '#module/common/CommonModule';
import { LoginMgr } from '#module/login/LoginMgr';
import { PlayerModule } from '#module/player/PlayerModule';
import { TestProxy } from '#proxy/proxy/TestProxy';
import { Main } from './Main';

await openStage(document.getElementById('game') as HTMLElement);
Main.Ins.open();
offerTestHandle({
  Main,
  LoginMgr,
  CommonModule,
  BagModule,
  PlayerModule,
  WalletModule,
  EntityDataLoader,
  TestProxy,
});
document.documentElement.dataset.ready = 'yes';

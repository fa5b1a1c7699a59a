import { openStage } from '#core/stage/openStage';
import { offerTestHandle } from '#core/stage/testHandle';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { WalletModule } from '#framework/service/WalletModule';
import { BagModule } from '#module/bag/BagModule';
import { BattleModule } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { CommonModule } from '#module/common/CommonModule';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HeroModule } from '#module/hero/HeroModule';
import { LoginMgr } from '#module/login/LoginMgr';
import { PlayerModule } from '#module/player/PlayerModule';
import { SummonerModule } from '#module/summoner/SummonerModule';
import { TestProxy } from '#proxy/proxy/TestProxy';
import { Main } from './Main';

await openStage(document.getElementById('game') as HTMLElement);
if (import.meta.env.DEV) (await import('./dev/followAddress')).followAddress();
Main.Ins.open();
offerTestHandle({
  Main,
  LoginMgr,
  CommonModule,
  BagModule,
  BattleModule,
  BattleMgr,
  PlayerModule,
  HeroModule,
  HangUpModule,
  SummonerModule,
  WalletModule,
  EntityDataLoader,
  TestProxy,
});
document.documentElement.dataset.ready = 'yes';

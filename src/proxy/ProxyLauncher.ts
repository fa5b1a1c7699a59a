import type { Launcher } from '#extension/socket/SocketMgr';
import { single } from '#framework/runtime/single';
import { BagProxy } from './proxy/BagProxy';
import { BattleDefProxy } from './proxy/BattleDefProxy';
import { BattleFormationProxy } from './proxy/BattleFormationProxy';
import { BattleProxy } from './proxy/BattleProxy';
import { CrystalTowerProxy } from './proxy/CrystalTowerProxy';
import { DecomposeProxy } from './proxy/DecomposeProxy';
import { EquipProxy } from './proxy/EquipProxy';
import { GameDefProxy } from './proxy/GameDefProxy';
import { GashaponProxy } from './proxy/GashaponProxy';
import { HangUpSystemProxy } from './proxy/HangUpSystemProxy';
import { HeroArtifactProxy } from './proxy/HeroArtifactProxy';
import { HeroDermaProxy } from './proxy/HeroDermaProxy';
import { HeroProxy } from './proxy/HeroProxy';
import { LoginGameProxy } from './proxy/LoginGameProxy';
import { LoginProxy } from './proxy/LoginProxy';
import { ModuleTeamProxy } from './proxy/ModuleTeamProxy';
import { PlayerInfoProxy } from './proxy/PlayerInfoProxy';
import { RankingProxy } from './proxy/RankingProxy';
import { ReplacementProxy } from './proxy/ReplacementProxy';
import { RuneProxy } from './proxy/RuneProxy';
import { ShopProxy } from './proxy/ShopProxy';
import { SummonerDermaProxy } from './proxy/SummonerDermaProxy';
import { SummonerProxy } from './proxy/SummonerProxy';
import { TaskProxy } from './proxy/TaskProxy';

/** Makes every proxy before the first message can come. */
export class ProxyLauncher implements Launcher {
  init(): void {
    const proxies = [
      RankingProxy,
      HeroProxy,
      TaskProxy,
      ShopProxy,
      HeroArtifactProxy,
      BattleProxy,
      HangUpSystemProxy,
      RuneProxy,
      DecomposeProxy,
      EquipProxy,
      ReplacementProxy,
      SummonerProxy,
      PlayerInfoProxy,
      BagProxy,
      ModuleTeamProxy,
      GashaponProxy,
      CrystalTowerProxy,
      LoginGameProxy,
      HeroDermaProxy,
      BattleFormationProxy,
      SummonerDermaProxy,
      LoginProxy,
      GameDefProxy,
      BattleDefProxy,
    ];
    for (const proxy of proxies) single<object>(proxy);
  }
}

import type { Launcher } from '#extension/socket/SocketMgr';
import { single } from '#framework/runtime/single';
import { AbyssMazeHeroProxy } from './proxy/AbyssMazeHeroProxy';
import { AbyssMazeProxy } from './proxy/AbyssMazeProxy';
import { ActivityProxy } from './proxy/ActivityProxy';
import { BagProxy } from './proxy/BagProxy';
import { BattleDefProxy } from './proxy/BattleDefProxy';
import { BattleFormationProxy } from './proxy/BattleFormationProxy';
import { BattleProxy } from './proxy/BattleProxy';
import { CanyonProxy } from './proxy/CanyonProxy';
import { ChampionProxy } from './proxy/ChampionProxy';
import { ChatProxy } from './proxy/ChatProxy';
import { CrystalTowerProxy } from './proxy/CrystalTowerProxy';
import { DailyFortressProxy } from './proxy/DailyFortressProxy';
import { DecomposeProxy } from './proxy/DecomposeProxy';
import { EquipProxy } from './proxy/EquipProxy';
import { FishingProxy } from './proxy/FishingProxy';
import { FishTankProxy } from './proxy/FishTankProxy';
import { FriendPetProxy } from './proxy/FriendPetProxy';
import { FriendProxy } from './proxy/FriendProxy';
import { GameDefProxy } from './proxy/GameDefProxy';
import { GashaponProxy } from './proxy/GashaponProxy';
import { GuildProxy } from './proxy/GuildProxy';
import { GuildSkillProxy } from './proxy/GuildSkillProxy';
import { GuildTranscriptProxy } from './proxy/GuildTranscriptProxy';
import { GuildWarProxy } from './proxy/GuildWarProxy';
import { HangUpSubscriberProxy } from './proxy/HangUpSubscriberProxy';
import { HangUpSystemProxy } from './proxy/HangUpSystemProxy';
import { HeroArtifactProxy } from './proxy/HeroArtifactProxy';
import { HeroDermaProxy } from './proxy/HeroDermaProxy';
import { HeroProxy } from './proxy/HeroProxy';
import { LoginGameProxy } from './proxy/LoginGameProxy';
import { LoginProxy } from './proxy/LoginProxy';
import { MagicalProxy } from './proxy/MagicalProxy';
import { MailProxy } from './proxy/MailProxy';
import { ModuleTeamProxy } from './proxy/ModuleTeamProxy';
import { PlayerInfoProxy } from './proxy/PlayerInfoProxy';
import { QualifyingProxy } from './proxy/QualifyingProxy';
import { RankingProxy } from './proxy/RankingProxy';
import { ReplacementProxy } from './proxy/ReplacementProxy';
import { RuneProxy } from './proxy/RuneProxy';
import { SeasonArenaProxy } from './proxy/SeasonArenaProxy';
import { ServerArenaProxy } from './proxy/ServerArenaProxy';
import { ServerBossProxy } from './proxy/ServerBossProxy';
import { ShopProxy } from './proxy/ShopProxy';
import { SummonerDermaProxy } from './proxy/SummonerDermaProxy';
import { SummonerProxy } from './proxy/SummonerProxy';
import { TaskProxy } from './proxy/TaskProxy';
import { TeamExpeditionProxy } from './proxy/TeamExpeditionProxy';
import { TestProxy } from './proxy/TestProxy';
import { TouchGoldHandProxy } from './proxy/TouchGoldHandProxy';
import { ToyMakerProxy } from './proxy/ToyMakerProxy';
import { TransformHeroProxy } from './proxy/TransformHeroProxy';
import { TrialBossProxy } from './proxy/TrialBossProxy';

/** Makes every proxy before the first message can come. */
export class ProxyLauncher implements Launcher {
  init(): void {
    const proxies = [
      RankingProxy,
      ActivityProxy,
      HeroProxy,
      TaskProxy,
      GuildProxy,
      FriendProxy,
      ShopProxy,
      HeroArtifactProxy,
      BattleProxy,
      GuildTranscriptProxy,
      ChatProxy,
      TeamExpeditionProxy,
      MailProxy,
      HangUpSystemProxy,
      RuneProxy,
      MagicalProxy,
      CanyonProxy,
      AbyssMazeProxy,
      FishingProxy,
      DecomposeProxy,
      TestProxy,
      EquipProxy,
      DailyFortressProxy,
      ToyMakerProxy,
      ChampionProxy,
      SeasonArenaProxy,
      ReplacementProxy,
      TrialBossProxy,
      GuildSkillProxy,
      SummonerProxy,
      PlayerInfoProxy,
      TouchGoldHandProxy,
      BagProxy,
      ModuleTeamProxy,
      GashaponProxy,
      CrystalTowerProxy,
      LoginGameProxy,
      HeroDermaProxy,
      FriendPetProxy,
      HangUpSubscriberProxy,
      GuildWarProxy,
      BattleFormationProxy,
      SummonerDermaProxy,
      ServerBossProxy,
      ServerArenaProxy,
      QualifyingProxy,
      AbyssMazeHeroProxy,
      TransformHeroProxy,
      FishTankProxy,
      LoginProxy,
      GameDefProxy,
      BattleDefProxy,
    ];
    for (const proxy of proxies) single<object>(proxy);
  }
}

import { SummonerTitleLO } from '#config/table/player';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import type { Title_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { SummonerProxy } from '#proxy/proxy/SummonerProxy';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { readJson } from '#runtime/readJson';
import { single } from '#runtime/single';
import { type SummonerEvents, SummonerModuleEventType } from './SummonerModuleEventType';
import { SummonerSkinState } from './SummonerSkinState';

interface Titles {
  readonly titleList: Iterable<Title_GameDef_S2C>;
  readonly worn: number;
}

/** Titles of the summoner, the player's own fighter. */
@MVCRegister
export class SummonerTitleModule extends BaseModule<SummonerEvents> {
  static get Ins(): SummonerTitleModule {
    return single(SummonerTitleModule);
  }

  /** Codes of the player's titles, in the order in which they were earned. */
  titles: readonly number[] = [];
  /** Code of the title that the summoner wears; 0: none. */
  worn = 0;

  override onLoad(): void {
    const proxy = SummonerProxy.Ins;
    for (const name of ['GetTitleInfoR', 'PutOnTitleR'] as const) {
      proxy.listen(name, (_, [reply]) => this.update(reply));
    }
    proxy.listen('ActivateTitleR', (_, [reply]) => {
      EntityDataParser.Ins.handleClientRewardAndCost(undefined, reply.clientCost, false);
      this.update(reply);
    });
  }

  override onEnterGame(): void {
    SummonerProxy.Ins.GetTitleInfoRequest([]);
  }

  override onExitGame(): void {
    this.titles = [];
    this.worn = 0;
  }

  stateOf(id: number): SummonerSkinState {
    if (id === this.worn) return SummonerSkinState.weared;
    if (this.titles.includes(id)) return SummonerSkinState.actived;
    const costs = readJson(SummonerTitleLO.get(id)?.costs);
    return EntityDataLoader.Ins.checkEnough(costs) ? SummonerSkinState.canActive : SummonerSkinState.unActive;
  }

  private update({ titleList, worn }: Titles): void {
    this.titles = Array.from(titleList, ({ id }) => id);
    this.worn = worn;
    this.dispatchEvent(SummonerModuleEventType.SummonerTitleUpdate);
  }
}

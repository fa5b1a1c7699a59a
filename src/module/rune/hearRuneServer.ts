import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { EntityType } from '#proxy/proto/CommonProto';
import type { Rune_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { RuneProxy } from '#proxy/proxy/RuneProxy';
import type { RuneModule } from './RuneModule';
import { RuneModuleEventType } from './RuneModuleEventType';

type Runes = Iterable<Rune_GameDef_S2C>;

/** Passes the server's messages about runes to their store. */
export function hearRuneServer(runes: RuneModule): void {
  const proxy = RuneProxy.Ins;
  const type = EntityType.EEntityTypeRune;
  /** The server's counts include rewards that are still on screen, which must not be added again. */
  const settle = (list: Runes) => {
    for (const { code } of list) EntityDataParser.Ins.settle(type, code);
  };

  proxy.listen('GetRuneInfoR', (_, [{ runeList }]) => {
    EntityDataParser.Ins.settle(type);
    runes.setRuneList(runeList);
  });
  proxy.listen('PutOnRuneR', (_, [{ runeList }]) => {
    settle(runeList);
    const wornRune = runeList.find(({ pos }) => pos > 0);
    if (wornRune) runes.updateRuneByList(runeList, RuneModuleEventType.RunePutAndDown, wornRune);
    else runes.updateRuneByList(runeList, RuneModuleEventType.RuneListUpdate);
  });
  proxy.listen('PutDownRuneR', (_, [{ runeList }]) => {
    settle(runeList);
    runes.updateRuneByList(runeList, RuneModuleEventType.RunePutDownEvent);
  });
  proxy.listen('PushRuneListP', (_, [{ runeList }]) => {
    settle(runeList);
    runes.updateRuneByList(runeList, RuneModuleEventType.RuneListUpdate);
  });
}

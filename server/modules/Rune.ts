import { RuneLO, RuneUnlockLO } from '#config/table/gear';
import * as RuneProto from '#proxy/proto/RuneProto';
import { isRuneSlotOpen, runeAttributes } from '#rules/growth/runes';
import { adventureOf } from '../game/adventure/state';
import { enrich } from '../game/dev/richPlayer';
import { type Amount, entityKinds, give } from '../game/entities';
import { allRunes, putDown, putOn, RUNE, runeGifts, runeKind, stackOf } from '../game/gear/runes';
import { handlers } from '../game/handlers';
import { addToHeroes } from '../game/heroes/hero';
import { spareRunes } from '../game/heroes/numberedTeams';
import { heroesOf } from '../game/heroes/state';

entityKinds[RUNE] = { ...runeKind, count: spareRunes };
addToHeroes((owner, { uuid, gear }) =>
  gear ? runeAttributes(Object.values(gear.runes)) : runeGifts(owner, uuid),
);

/** Players who start with everything have some of every rune. Their strongest heroes wear some, with slots left. */
enrich('Rune', (player) => {
  if (allRunes(player).length) return;
  const rows = RuneLO.store.getValues();
  const amounts = rows.map(({ code, level }): Amount => [RUNE, code, 8 - level]);
  give(player, amounts);
  const { section } = adventureOf(player);
  const places = RuneUnlockLO.store.getValues().filter(({ pos }) => isRuneSlotOpen(pos, section));
  const strongest = [...heroesOf(player).heroes].sort((a, b) => b.level - a.level).slice(0, 3);
  for (const { uuid } of strongest) {
    for (const { pos, type } of places.filter((_, place) => place % 3 === 0)) {
      const fitting = rows.filter((row) => row.type === type);
      putOn(player, stackOf(player, fitting[pos % 4].code), uuid, pos);
    }
  }
});

export default handlers(RuneProto, {
  GetRuneInfo: (player) => ({ runeList: allRunes(player) }),
  PutOnRune: (player, { uuid, heroUuid, pos }) => ({ runeList: putOn(player, uuid, heroUuid, pos) }),
  PutDownRune: (player, { heroUuid, pos }) => ({ runeList: putDown(player, heroUuid, pos) }),
});

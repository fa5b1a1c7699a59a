import type { PetInfo_FriendPet_S2C } from '#proxy/proto/FriendPetProto';

type Pet = PetInfo_FriendPet_S2C;

const FOLDER = 'friendPet/ui/spine/';
const animations = ['qingjing_02/qingjing_02', 'qingjing_03/qingjing_03', 'qingjing_06/qj_06'] as const;
/** Scale of each scene, if not 1: the first one is drawn too high. */
const scales = [[1, 0.95]] as const;

/** Seconds after which a pet gets another scene. */
export const PetEffectUpdateInterval = 3600;

const keyOf = ({ baseInfo, catchDt }: Pet) => `${baseInfo?.playerId}_${catchDt}`;

/** Keeps a work scene for each pet: chosen at random, and again every hour. */
export class PetScenes {
  private readonly places = new Map<string, { index: number; updateTime: number }>();

  constructor(private readonly random: () => number = Math.random) {}

  clear(): void {
    this.places.clear();
  }

  /** Gives new pets a scene and forgets those who are gone. */
  follow(pets: Iterable<Pet>, now: number): void {
    const keys = Array.from(pets, keyOf);
    for (const key of this.places.keys()) if (!keys.includes(key)) this.places.delete(key);
    for (const key of keys) if (!this.places.has(key)) this.move(key, now);
  }

  /** Gives pets whose time is up another scene. Returns whether there were any. */
  moveOn(now: number): boolean {
    const due = [...this.places].filter(([, { updateTime }]) => now - updateTime > PetEffectUpdateInterval);
    for (const [key] of due) this.move(key, now);
    return due.length > 0;
  }

  /** Path of the animation of a pet at work; empty for other players' pets. */
  of(pet: Pet): string {
    const place = this.places.get(keyOf(pet));
    return place ? FOLDER + animations[place.index] : '';
  }

  scaleOf(pet: Pet): readonly [x: number, y: number] {
    return scales[this.places.get(keyOf(pet))?.index ?? -1] ?? [1, 1];
  }

  private move(key: string, updateTime: number): void {
    this.places.set(key, { index: Math.floor(this.random() * animations.length), updateTime });
  }
}

import { Act340CanType } from '#rules/activities/jars';
import { ActView340, type JarLayer } from './ActView340';

const { LOW, MID, HIGH } = Act340CanType;
const pictures = ['thing/jar_1', 'thing/jar_1_open'] as const;

/** Lamp Jars: the Jar Hunt of the lantern festival, with red jars in every layer. */
export class ActView1340 extends ActView340 {
  protected override readonly layers: Readonly<Record<Act340CanType, JarLayer>> = {
    [LOW]: { name: '灯市', pictures },
    [MID]: { name: '灯桥', pictures },
    [HIGH]: { name: '灯塔', pictures },
  };
}

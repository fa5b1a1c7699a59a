import { type Container, ExtensionType, type InstructionSet } from 'pixi.js';
import { frame } from '../../scene/frame';
import { Look, type LookEffect } from './Look';

/** Things that the library may draw by themselves: large shapes, and tiles out of a larger texture. */
const LOOSE = new Set(['graphics', 'mesh', 'tilingSprite']);

/** Knows which looks hold at the place of the scene that is being collected for drawing. */
export class LookPipe {
  static readonly extension = { type: [ExtensionType.WebGLPipes], name: 'look' } as const;
  /** The looks in force, as bits. */
  static current = 0;

  private readonly depths: Record<Look, number> = { [Look.None]: 0, [Look.Grey]: 0, [Look.Black]: 0 };
  private readonly starts: number[] = [];

  push({ look }: LookEffect, _container: Container, instructions: InstructionSet): void {
    this.starts.push(instructions.instructionSize);
    this.depths[look]++;
    LookPipe.current |= look;
  }

  pop(effect: LookEffect, container: Container, instructions: InstructionSet): void {
    const { look } = effect;
    if (--this.depths[look] === 0) LookPipe.current &= ~look;
    const start = this.starts.pop() ?? 0;
    if (!look || !this.holdsLoose(instructions, start)) return;
    const filters = container.filters ?? [];
    if (filters.includes(effect.filter)) return;
    container.filters = [...filters, effect.filter];
    frame.dirty = true;
  }

  destroy(): void {}

  private holdsLoose({ instructions, instructionSize }: InstructionSet, start: number): boolean {
    for (let i = start; i < instructionSize; i++) if (LOOSE.has(instructions[i].renderPipeId)) return true;
    return false;
  }
}

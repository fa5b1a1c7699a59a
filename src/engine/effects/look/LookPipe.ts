import { type Container, ExtensionType, type InstructionSet } from 'pixi.js';
import { frame } from '../../scene/frame';
import { Look, type LookEffect } from './Look';

/** Render pipes that may draw outside the batch: those for large shapes, and for tiles out of a larger texture. */
const UNBATCHED_PIPES = new Set(['graphics', 'mesh', 'tilingSprite']);

/** Tracks which looks are in force while the drawing library collects the scene. */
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
    if (!look || !this.hasUnbatched(instructions, start)) return;
    const filters = container.filters ?? [];
    if (filters.includes(effect.filter)) return;
    container.filters = [...filters, effect.filter];
    frame.dirty = true;
  }

  destroy(): void {}

  private hasUnbatched({ instructions, instructionSize }: InstructionSet, start: number): boolean {
    for (let i = start; i < instructionSize; i++)
      if (UNBATCHED_PIPES.has(instructions[i].renderPipeId)) return true;
    return false;
  }
}

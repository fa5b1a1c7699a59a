import { LogMgr } from './LogMgr';

/** A class that can be made without being told anything. */
export type Maker<T extends object = object> = new () => T;

const classes = new Map<string, Maker>();

/** Classes by their names. The build keeps the names as they are written, so data may hold them. */
export class ClassUtils {
  /** The name of a class, or of the class of an object. */
  static getClassName(target: object): string {
    return typeof target === 'function' ? target.name : target.constructor.name;
  }

  /** The class that `RefClass` has registered under the name. */
  static getClassByName(name: string): Maker | undefined {
    return classes.get(name);
  }
}

/** Class decorator: the class can be looked up by its name. */
export function RefClass(type: Maker): void {
  const name = ClassUtils.getClassName(type);
  if (classes.has(name)) LogMgr.logError(`Two classes bear the name ${name}; the newer one counts`);
  classes.set(name, type);
}

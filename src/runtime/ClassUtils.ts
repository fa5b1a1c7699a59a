import { LogMgr } from './LogMgr';

/** A class whose constructor needs no arguments. */
export type Maker<T extends object = object> = new () => T;

const classes = new Map<string, Maker>();

/** Finds classes by their names. The build doesn't change the names, so data may contain them. */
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
  if (classes.has(name))
    LogMgr.logError(`Two classes have the name ${name}; the newer one replaces the other`);
  classes.set(name, type);
}

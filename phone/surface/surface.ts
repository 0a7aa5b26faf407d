// What the native side of the installed packages offers to scripts.

/** The arguments' types as Kotlin writes them. */
export interface NativeFunction {
  readonly isAsync: boolean;
  readonly takes: readonly string[];
}

export type Functions = Record<string, NativeFunction>;

export interface NativeObject {
  functions: Functions;
  /** Whether each can be written. */
  properties: Record<string, boolean>;
}

export interface NativeClass extends NativeObject {
  statics: Functions;
  constructorTakes: readonly string[] | null;
}

export interface NativeView {
  functions: Functions;
  /** Types by name. */
  props: Record<string, string>;
  events: readonly string[];
}

export interface ExpoModule extends NativeObject {
  package: string;
  constants: readonly string[];
  /** Some constants have names that only the running module knows. */
  namesConstantsLate: boolean;
  events: readonly string[];
  /** The texts in files whose objects send events; among them are the events' names. */
  sentTexts: readonly string[];
  classes: Record<string, NativeClass>;
  /** The first one is called "default". */
  views: Record<string, NativeView>;
}

export type KotlinType =
  | { readonly kind: 'enum'; readonly values: readonly (string | number)[] }
  | { readonly kind: 'record'; readonly fields: Record<string, { type: string; needed: boolean }> }
  | { readonly kind: 'object' };

/** A type as React Native's codegen describes it. */
export interface Annotation {
  readonly type: string;
  readonly name?: string;
  readonly typeAnnotation?: Annotation;
  readonly elementType?: Annotation;
  readonly options?: readonly (string | number)[];
  readonly properties?: readonly Parameter[];
  readonly params?: readonly Parameter[];
  readonly returnTypeAnnotation?: Annotation;
}

export interface Parameter {
  readonly name: string;
  readonly optional?: boolean;
  readonly typeAnnotation: Annotation;
}

export interface ReactMethod {
  readonly takes: readonly Parameter[];
  readonly returns: 'promise' | 'value' | 'nothing';
}

export interface ReactModule {
  readonly methods: Record<string, ReactMethod>;
  readonly events: readonly string[];
  /** Named types that its annotations mention. */
  readonly aliases: Record<string, Annotation>;
}

export interface ReactView {
  readonly props: readonly Parameter[];
  readonly onAndroid: boolean;
}

export interface Surface {
  readonly expoModules: Record<string, ExpoModule>;
  /** By package, then by name. */
  readonly kotlinTypes: Record<string, Record<string, KotlinType>>;
  readonly reactModules: Record<string, ReactModule>;
  readonly reactViews: Record<string, ReactView>;
  /** Views that Android registers without a spec, and other names that its classes give themselves. */
  readonly androidNames: readonly string[];
  /** React Native's switches, as they are when nobody sets them. */
  readonly featureFlags: Record<string, boolean | number | string>;
}

import type { ComponentType, ReactElement } from "react";
import type { JsonObject } from "../state/pointers";
import type { JsonSchema } from "../state/schemas";
import type { EventWrites } from "../state/ZintraState";

/** An element says what draws it and where its data lies. Everything that it shows is in that data. */
export type ZintraUiSchema = { type?: string; scope?: string | Record<string, string>; children?: ZintraUiSchema[]; on?: EventWrites };

export type ChangeOptions = { state?: EventWrites; updateStore?: boolean; preventRootEmitter?: boolean };

export type ElementPlace = Omit<ZintraUiSchema, "children"> & {
  id: string;
  /** "" for the root, "children.0.children.1" below it. */
  path: string;
  index?: number;
  parent?: ElementPlace;
  originalChildren?: ZintraUiSchema[];
};

export type ZintraElementProps = ElementPlace & {
  onChange(value: unknown, pointer?: string, options?: ChangeOptions): void;
  componentMatchParams: ZintraComponentRecord;
  isRoot: boolean;
  children?: ReactElement<{ path: string }>[];
};

export const ZintraComponentKind = { Control: "Control", VELMORA: "VELMORA" } as const;

export type ZintraComponentRecord = {
  /** The element type that it answers to. */
  name: string;
  component: ComponentType<ZintraElementProps>;
  /** Of the data at its scope, with `data` as the default. */
  schema?: JsonSchema;
  data?: JsonObject;
  type?: keyof typeof ZintraComponentKind;
};

export const createZintraComponent = (record: ZintraComponentRecord) => record;

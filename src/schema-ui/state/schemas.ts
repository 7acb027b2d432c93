import { isObject, isWholeNumber, valueAt } from "./pointers";

export type JsonSchema = {
  type?: string | string[];
  properties?: Record<string, JsonSchema>;
  items?: JsonSchema;
  additionalProperties?: JsonSchema | boolean;
  additionalItems?: JsonSchema | boolean;
  enum?: unknown[];
  [keyword: string]: unknown;
};

const ROOT_POINTERS = ["#", "#/", "", "/"];
const STRUCTURAL_KEYWORDS = ["properties", "items", "additionalProperties", "additionalItems", "$defs"];
/** Keywords that hold schemas by name, and those that hold one schema or a list of them. */
const NAMING_KEYWORDS = ["properties", "$defs", "definitions", "patternProperties", "dependencies", "dependentSchemas"];
const HOLDING_KEYWORDS = [
  ...["items", "prefixItems", "additionalItems", "additionalProperties", "contains", "propertyNames"],
  ...["allOf", "anyOf", "oneOf", "not", "if", "then", "else"],
];

const isIndex = (step: string) => isWholeNumber(step) || step === "{index}";

function keywordFor(schema: JsonSchema, step: string) {
  if (isIndex(step) && schema.type === "array" && schema.items) return "items";
  return ["properties", "additionalProperties", "additionalItems"].find((keyword) => schema[keyword]);
}

/** The sub-schema that describes the data at a pointer's steps. */
export function resolveSchemaPath(steps: string[], root: JsonSchema): JsonSchema | undefined {
  if (steps.length === 1 && ROOT_POINTERS.includes(steps[0])) return root;

  const remaining = steps.filter(Boolean);
  const path: string[] = [];
  let current = root;
  let keyword: string | undefined;

  for (let step = remaining.shift(); step !== undefined; step = remaining.shift()) {
    if (step === "$defs") {
      const name = remaining.shift();
      if (!name) throw new Error("$defs cannot be used as a root");
      path.push(step, name);
    } else {
      const chosen = keywordFor(current, step);
      if (chosen) path.push(chosen);
      keyword = chosen ?? keyword;
      // After this the current "schema" is the table of an element's properties, in which the next step is a key.
      if (keyword === "items" && current.items?.properties) path.push("properties");
      if (!isIndex(step) && keyword !== "additionalItems" && keyword !== "additionalProperties") path.push(step);
    }
    const found = valueAt(root, path) as JsonSchema | undefined;
    if (!found) return undefined;
    current = found;
  }
  return current;
}

/** Every sub-schema that has a type: its location, and the steps of the data that it describes. */
export function* typedSchemas(
  schema: unknown,
  location: string[] = [],
): Generator<{ schema: JsonSchema; location: string[]; steps: string[] }> {
  if (!isObject(schema)) return;
  if (schema.type)
    yield { schema, location, steps: location.filter((step) => !STRUCTURAL_KEYWORDS.includes(step) && !isWholeNumber(step)) };

  for (const [keyword, held] of Object.entries(schema)) {
    const isHolder = HOLDING_KEYWORDS.includes(keyword);
    if (isHolder && !Array.isArray(held)) yield* typedSchemas(held, [...location, keyword]);
    else if ((isHolder || NAMING_KEYWORDS.includes(keyword)) && isObject(held)) {
      for (const [name, member] of Object.entries(held)) yield* typedSchemas(member, [...location, keyword, name]);
    }
  }
}

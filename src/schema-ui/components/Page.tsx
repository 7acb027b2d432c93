/*
 * Wraps its already drawn children in a plain `div`, without reading data.
 */
import { createZintraComponent, type ZintraElementProps } from "../engine/ZintraComponentRecord";

const Page = ({ children }: ZintraElementProps) => <div>{children}</div>;

export default createZintraComponent({ name: "Page", component: Page });

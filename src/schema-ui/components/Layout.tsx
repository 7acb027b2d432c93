/*
 * Sets its children inside even padding, and reads no data of its own.
 */
import Box from "@mui/material/Box";
import { createZintraComponent, type ZintraElementProps } from "../engine/ZintraComponentRecord";

const Layout = ({ children }: ZintraElementProps) => <Box sx={{ p: 3 }}>{children}</Box>;

export default createZintraComponent({ name: "Layout", component: Layout });

// Small local stand-ins for the hosted services: the whole app works on one machine, offline.
import { createCloud } from "./cloud/cloud.ts";
import { fonts } from "./fonts/service.ts";
import { geocaches } from "./geocaches/service.ts";
import { searchGate } from "./search/gate.ts";
import { serverOf } from "./server.ts";
import { weather } from "./weather.ts";
import { world } from "./world/world.ts";

const PORT = Number(process.env.SERVICES_PORT ?? 8090);

const cloud = createCloud();
const server = serverOf([fonts, weather, searchGate, geocaches, cloud.service, world]);
cloud.listenOn(server);
server.listen(PORT, () => console.log(`Local services: http://localhost:${PORT}`));
